/*
 * Draws the fold for the size of the master picture, its frame rate and render scale, the sound
 * device and the automatic arrangement of the screens. The size is read from its two inputs only
 * when the apply button is pressed, and goes through setMasterSize. Rate and scale take another
 * path: setDrawing writes them to the state itself, saves them and raises 'setup'.
 */
import { html } from 'lit-html'
import { autoArrangeScreens, setMasterSize } from '#live/screens/edit-screens'
import { masterSide } from '#model/screens/master-side'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { type State, state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { type Control, controls } from '#ui/controls/rows'
import { soundDevice } from '#ui/controls/sound-device'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'

/**
 * The first of each pair is the stored share, the second its text. The summary multiplies the
 * share by 100, so 0.75 reads as 75%.
 */
const scales = [
  [1, 'Calidad Máxima (100%)'],
  [0.75, 'Equilibrado Rápido (75%)'],
  [0.5, 'Ultra Fluido 60FPS (50%)'],
] as const

const rates = [24, 30, 60].map((rate) => [rate, String(rate)] as const)

/**
 * Writes the sizes back into the inputs by hand, because lit-html sets a bound property only when
 * its value differs from the last one it rendered. If the size in use stays the same, a redraw
 * alone would leave the typed text standing.
 */
function applySize(): void {
  const typed = (id: string) => masterSide(element<HTMLInputElement>(id).value)
  // A side that masterSide can't read is replaced by its usual one: an unreadable width beside a
  // height of 720 asks for 1920×720.
  setMasterSize(typed('canvasWInput') ?? 1920, typed('canvasHInput') ?? 1080)
  // What could not be read gives way to what is in use.
  element<HTMLInputElement>('canvasWInput').value = String(state.masterWidth)
  element<HTMLInputElement>('canvasHInput').value = String(state.masterHeight)
}

function arrange(): void {
  if (!autoArrangeScreens()) {
    showAlert('Todas las pantallas están bloqueadas en Output. Desbloquealas primero.')
  }
}

const sizeField = (id: string, text: string, value: number) => html`
  <label class="number-field">
    <span>${text}</span>
    <input class="field small" id=${id} type="number" min="1" step="10" .value=${String(value)} />
  </label>
`

/**
 * Limits the rows and setDrawing to these two fields of the state, so that a row for another field
 * does not compile.
 */
type Drawing = Pick<State, 'targetFPS' | 'perfRenderScale'>

const drawing: readonly Control<Drawing>[] = [
  { kind: 'choice', field: 'targetFPS', id: 'fpsSelect', text: 'FPS', options: rates },
  { kind: 'choice', field: 'perfRenderScale', id: 'perfScaleSelect', text: '⚡ Motor Blur/GPU', options: scales },
]

function setDrawing(changes: Partial<Drawing>): void {
  Object.assign(state, changes)
  // Saves just the fields that were changed. The state has to be written first, since save is
  // given the name of the field and not its value.
  for (const field of Object.keys(changes) as (keyof Drawing)[]) save(field)
  raise('setup')
}

/** The size of the master picture, and how much work drawing it may be. */
export const masterPicture = () =>
  fold(
    {
      key: 'zolvavj_setup_master',
      title: '📐 Lienzo{, FPS & Rendimiento GPU}',
      summary: `${state.masterWidth}×${state.masterHeight} · ${state.targetFPS} FPS · ${state.perfRenderScale * 100}%`,
    },
    html`
      <div class="toolbar aligned">
        ${sizeField('canvasWInput', 'Ancho', state.masterWidth)} ${sizeField('canvasHInput', 'Alto', state.masterHeight)}
        <button class="btn small" id="applyResBtn" @click=${applySize}>Aplicar Res.</button>
      </div>
      <div class="toolbar aligned">
        ${controls(drawing, state, { drag: setDrawing })}
      </div>
      ${soundDevice('masterAudioDeviceSelect', '🔊 Audio Master Soft', 'master')}
      <button class="btn small" id="autoArrangeScreensBtn" @click=${arrange}>${label('🧩 Auto-Acomodar')}</button>
    `,
  )
