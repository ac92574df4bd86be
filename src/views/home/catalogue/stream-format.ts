import { html } from 'lit-html'
import { broadcastState } from '#live/windows/live-sync'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'

type Format = readonly [mode: string, label: string]

const overlayFormats: readonly Format[] = [
  ['auto_zocalo', '📡 Stream: Zócalo Lower Third'],
  ['corner_badge', '📡 Stream: Pastilla Esquina'],
  ['full', '📡 Stream: Pleno Igual'],
  ['main_only', '📡 Stream: Solo Principal'],
]

const backgroundFormats: readonly Format[] = [
  ['full', '📡 Stream: Pleno'],
  ['auto_zocalo', '📡 Stream: Zócalo'],
  ['corner_badge', '📡 Stream: Esquina'],
  ['main_only', '📡 Stream: Ocultar Texto'],
]

const firstPlate = (scene: ScenePreset) => scene.layers.find(({ type }) => type === 'placa_text')

/** The scene with this format on all its text plates. */
const withPlatesAs = (scene: ScenePreset, streamFormatMode: string): ScenePreset => ({
  ...scene,
  layers: scene.layers.map((layer) => (layer.type === 'placa_text' ? { ...layer, streamFormatMode } : layer)),
})

function replacePreset(changed: ScenePreset): void {
  state.presets = state.presets.map((scene) => (scene.id === changed.id ? changed : scene))
  saveToStorage()
  raise('presets')
  broadcastState()
}

const setOverlayFormat = (overlay: ScenePreset, mode: string): void =>
  replacePreset({ ...withPlatesAs(overlay, mode), streamFormatMode: mode })

/** What is prepared or on air of this scene takes the format at once. */
function setBackgroundFormat(scene: ScenePreset, mode: string): void {
  if (scene.id === state.liveProgramPresetId) state.programScene = withPlatesAs(state.programScene, mode)
  if (scene.id === state.selectedPreviewPresetId) state.previewScene = withPlatesAs(state.previewScene, mode)
  replacePreset(withPlatesAs(scene, mode))
}

/** A format that was chosen in a studio is shown by its name; here there are only the usual ones to choose. */
const withCurrent = (formats: readonly Format[], current: string): readonly Format[] =>
  formats.some(([mode]) => mode === current)
    ? formats
    : [[current, `📡 Stream: ${state.streamTextThemes.find(({ id }) => id === current)?.name ?? 'Propio'}`], ...formats]

const options = (formats: readonly Format[], current: string) =>
  formats.map(([mode, label]) => html`<option value=${mode} .selected=${mode === current}>${label}</option>`)

const labelOf = (formats: readonly Format[], current: string) => formats.find(([mode]) => mode === current)?.[1]

const chosen = ({ target }: Event) => (target as HTMLSelectElement).value

export function overlayFormat(overlay: ScenePreset) {
  const current = overlay.streamFormatMode ?? firstPlate(overlay)?.streamFormatMode ?? 'auto_zocalo'
  const formats = withCurrent(overlayFormats, current)
  return html`
    <span class="at-rest">${labelOf(formats, current)}</span>
    <select
      class="in-use"
      data-ov-fmt=${overlay.id}
      title="Cómo se comporta este Overlay en la Salida Stream"
      @change=${(event: Event) => setOverlayFormat(overlay, chosen(event))}
    >
      ${options(formats, current)}
    </select>
  `
}

/** The folder takes the place of the selector on scenes without a text plate. */
export function backgroundFormat(scene: ScenePreset) {
  const plate = firstPlate(scene)
  if (!plate) return scene.folder
  const current = plate.streamFormatMode ?? 'full'
  const formats = withCurrent(backgroundFormats, current)
  return html`
    <span class="at-rest">${labelOf(formats, current)}</span>
    <select
      class="in-use"
      data-pr-fmt=${scene.id}
      title="Formato del texto/contador de esta placa en Salida Stream"
      @change=${(event: Event) => setBackgroundFormat(scene, chosen(event))}
    >
      ${options(formats, current)}
    </select>
  `
}
