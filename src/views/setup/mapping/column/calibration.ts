import { html } from 'lit-html'
import { setMaster } from '#live/screens/edit-screens'
import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import { type OutputColor, outputColorAtStart } from '#model/screens/output-records'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { slider } from '#ui/controls/slider'

const setColour = (changes: Partial<OutputColor>) =>
  setMaster({ outputColor: { ...state.outputColor, ...changes } }, scheduleLightBroadcastState)

const reset = () => setMaster({ outputColor: outputColorAtStart() })

/** What all projectors need to look alike. Every start begins without. */
export function calibration() {
  const { opacity, brightness, contrast, hue } = state.outputColor
  const shown = {
    opacity: `${Math.round(opacity * 100)}%`,
    brightness: `${brightness}%`,
    contrast: `${contrast}%`,
    hue: `${hue}°`,
  }
  const isPlain = Object.values(shown).join() === '100%,100%,100%,0°'
  const percent = { least: 50, most: 160, step: 2 }
  return fold(
    {
      key: 'zolvavj_setup_colour',
      title: '🎨 Calibración{ Output General}',
      summary: isPlain ? 'sin cambios' : Object.values(shown).join(' · '),
    },
    html`
      ${slider({ id: 'outOpacitySlider', shownId: 'outOpacityVal', text: 'Opacidad Salida', least: 0, most: 1, step: 0.02, value: opacity, shown: shown.opacity, slide: (value) => setColour({ opacity: value }) })}
      ${slider({ id: 'outBrightSlider', shownId: 'outBrightVal', text: 'Brillo', ...percent, value: brightness, shown: shown.brightness, slide: (value) => setColour({ brightness: value }) })}
      ${slider({ id: 'outContrastSlider', shownId: 'outContrastVal', text: 'Contraste', ...percent, value: contrast, shown: shown.contrast, slide: (value) => setColour({ contrast: value }) })}
      ${slider({ id: 'outHueSlider', shownId: 'outHueVal', text: 'Matiz (Hue)', least: -180, most: 180, step: 5, value: hue, shown: shown.hue, slide: (value) => setColour({ hue: value }) })}
      <button class="btn small" id="resetOutCalibBtn" @click=${reset}>${label('↺ Reset')}</button>
    `,
  )
}
