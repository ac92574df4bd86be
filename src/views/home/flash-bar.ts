import { html, type TemplateResult } from 'lit-html'
import type { FlashStyle } from '#model/desk/shown-state'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { choice } from '#ui/controls/choice'
import { slider } from '#ui/controls/slider'

const styles: readonly [FlashStyle, string][] = [
  ['white', 'Blanco'],
  ['warm', 'Ámbar'],
  ['strobe', 'Estrobo'],
  ['inverse', 'Negativo'],
]

/** How the next flash looks, and how soon it is gone. */
export const flashBar = (): TemplateResult => html`
  <div class="toolbar">
    ${choice({
      name: 'Blinder',
      attribute: 'data-flash-preset',
      alternatives: styles,
      chosen: state.flashStyle,
      choose(style) {
        state.flashStyle = style
        raise('logo')
      },
    })}
    ${slider({
      id: 'flashDecaySlider',
      text: '⚡ Blinder:',
      least: 100,
      most: 1500,
      step: 50,
      value: state.flashDecayMs,
      shown: `${state.flashDecayMs}ms`,
      shownId: 'flashDecayVal',
      slide(milliseconds) {
        state.flashDecayMs = milliseconds
        raise('logo')
      },
    })}
  </div>
`
