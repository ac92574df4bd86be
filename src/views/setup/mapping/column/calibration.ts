/*
 * Draws the fold with four sliders for the colour of the output and a button that resets them. The
 * values come from state.outputColor, and both the sliders and the reset hand a whole colour to
 * the setMaster action.
 */
import { html } from 'lit-html'
import { type OutputColor, outputColorAtStart } from '#model/screens/output-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { controls, type SliderRow } from '#ui/controls/rows'
import { inUnit } from '#ui/controls/units'

/**
 * Lays the changed field over a copy of the present colour, so that moving one slider keeps the
 * other three. While actions has no setMaster, the call does nothing.
 */
const setColour = (changes: Partial<OutputColor>) =>
  actions.setMaster?.({ outputColor: { ...state.outputColor, ...changes } })

const reset = () => actions.setMaster?.({ outputColor: outputColorAtStart() })

/**
 * Shared by brightness and contrast, which differ only in field, ids and text.
 */
const percent = { kind: 'slider', range: [50, 160, 2], usual: 100, unit: 'percent' } as const

const rows: readonly SliderRow<OutputColor>[] = [
  {
    kind: 'slider',
    field: 'opacity',
    id: 'outOpacitySlider',
    shownId: 'outOpacityVal',
    text: 'Opacidad Salida',
    range: [0, 1, 0.02],
    usual: 1,
    unit: 'share',
  },
  { ...percent, field: 'brightness', id: 'outBrightSlider', shownId: 'outBrightVal', text: 'Brillo' },
  { ...percent, field: 'contrast', id: 'outContrastSlider', shownId: 'outContrastVal', text: 'Contraste' },
  {
    kind: 'slider',
    field: 'hue',
    id: 'outHueSlider',
    shownId: 'outHueVal',
    text: 'Matiz (Hue)',
    range: [-180, 180, 5],
    usual: 0,
    unit: 'degrees',
  },
]

/** What all projectors need to look alike. Every start begins without. */
export function calibration() {
  const { outputColor } = state
  // Plain means that all four rows stand at their usual value: opacity 1, brightness and contrast
  // 100, hue 0. A single one that differs, such as a hue of 5, makes the summary list all four
  // values.
  const isPlain = rows.every(({ field, usual }) => outputColor[field] === usual)
  return fold(
    {
      key: 'zolvavj_setup_colour',
      title: '🎨 Calibración{ Output General}',
      summary: isPlain
        ? 'sin cambios'
        : rows.map(({ field, unit = 'none' }) => inUnit(unit, outputColor[field])).join(' · '),
    },
    html`
      ${controls(rows, outputColor, { drag: setColour })}
      <button class="btn small" id="resetOutCalibBtn" @click=${reset}>${label('↺ Reset')}</button>
    `,
  )
}
