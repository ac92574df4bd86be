/*
 * Draws the controls for the flash: a choice of style and a slider for its decay from 100 to 1500
 * milliseconds in steps of 50. Both write straight to the switcher, which holds the values, and
 * then raise the logo topic. The cover bars are redrawn on that topic, which brings the new choice
 * and the number beside the slider into view.
 */
import { html, type TemplateResult } from 'lit-html'
import { switcher } from '#live/switcher/switcher'
import type { FlashStyle } from '#model/desk/shown-state'
import { raise } from '#state/hub'
import { choice } from '#ui/controls/choice'
import { slider } from '#ui/controls/slider'

/**
 * The first of each pair is the value stored in the switcher, and the second is the text shown for
 * it.
 */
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
      chosen: switcher.flashStyle,
      choose(style) {
        switcher.flashStyle = style
        raise('logo')
      },
    })}
    ${slider({
      id: 'flashDecaySlider',
      text: '⚡ Blinder:',
      least: 100,
      most: 1500,
      step: 50,
      value: switcher.flashDecayMs,
      shown: `${switcher.flashDecayMs}ms`,
      shownId: 'flashDecayVal',
      slide(milliseconds) {
        switcher.flashDecayMs = milliseconds
        raise('logo')
      },
    })}
  </div>
`
