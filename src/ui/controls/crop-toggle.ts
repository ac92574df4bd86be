import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from './label'

function toggle(): void {
  state.previewScreenCrop = !state.previewScreenCrop
  raise('view')
}

/** Whether the monitors of the media view show what the screens cut out of the picture. */
export const cropToggle = (id: string) => {
  const isOn = state.previewScreenCrop
  const text = isOn ? '✂ Recorte/Buses: ON' : '✂ Recorte: OFF'
  return html`
    <button
      class=${classMap({ btn: true, small: true, quiet: !isOn, active: isOn })}
      id=${id}
      title=${text}
      aria-pressed=${isOn}
      @click=${toggle}
    >
      ${label(isOn ? '✂ {Recorte/Buses: }ON' : '✂ {Recorte: OFF}')}
    </button>
  `
}
