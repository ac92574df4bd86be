/*
 * Lets a card show and change how its scene's text appears on the stream output. Each card holds a
 * label for when it is at rest and a selector for when it is in use, both built from the same list
 * of modes. Choosing a mode goes through changePreset, and for backgrounds also straight to the
 * copies in preview and program.
 */
import { html } from 'lit-html'
import { changePreset } from '#live/editor/change-preset'
import { getPrimaryPlacaLayerOfOverlay, streamFormOf, withPlatesAs, withStreamForm } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'

type Format = readonly [mode: string, label: string]

const overlayFormats: readonly Format[] = [
  ['auto_zocalo', '📡 Stream: Zócalo Lower Third'],
  ['corner_badge', '📡 Stream: Pastilla Esquina'],
  ['full', '📡 Stream: Pleno Igual'],
  ['main_only', '📡 Stream: Solo Principal'],
]

/**
 * The same four modes as for overlays, with other wording and order.
 */
const backgroundFormats: readonly Format[] = [
  ['full', '📡 Stream: Pleno'],
  ['auto_zocalo', '📡 Stream: Zócalo'],
  ['corner_badge', '📡 Stream: Esquina'],
  ['main_only', '📡 Stream: Ocultar Texto'],
]

/**
 * The returned value is deliberately dropped, so nothing here waits for the change to finish.
 */
const setOverlayFormat = ({ id }: ScenePreset, mode: string): void =>
  void changePreset(id, (overlay) => withStreamForm(overlay, mode))

/** What is prepared or on air of this scene takes the format at once. */
function setBackgroundFormat(scene: ScenePreset, mode: string): void {
  // Program and preview hold scenes of their own in state, so changing the preset alone would not
  // reach them here. Both conditions can be true for one scene, and then both are changed.
  if (scene.id === state.liveProgramPresetId) state.programScene = withPlatesAs(state.programScene, mode)
  if (scene.id === state.selectedPreviewPresetId) state.previewScene = withPlatesAs(state.previewScene, mode)
  void changePreset(scene.id, (preset) => withPlatesAs(preset, mode))
}

/** A format that was chosen in a studio is shown by its name; here there are only the usual ones to choose. */
const withCurrent = (formats: readonly Format[], current: string): readonly Format[] =>
  formats.some(([mode]) => mode === current)
    ? formats
    : [[current, `📡 Stream: ${state.streamTextThemes.find(({ id }) => id === current)?.name ?? 'Propio'}`], ...formats]

/**
 * The property is set rather than the attribute, because the attribute no longer moves the choice
 * once the user has changed it.
 */
const options = (formats: readonly Format[], current: string) =>
  formats.map(([mode, label]) => html`<option value=${mode} .selected=${mode === current}>${label}</option>`)

/**
 * Callers pass a list that has been through withCurrent, so the mode is found. A mode outside the
 * usual four stands first there, under its theme's name or as Propio if no theme has that id.
 */
const labelOf = (formats: readonly Format[], current: string) => formats.find(([mode]) => mode === current)?.[1]

const chosen = ({ target }: Event) => (target as HTMLSelectElement).value

export function overlayFormat(overlay: ScenePreset) {
  const current = streamFormOf(overlay)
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
  const plate = getPrimaryPlacaLayerOfOverlay(scene)
  if (!plate) return scene.folder
  // A plate without a mode counts as full, so its card reads Stream: Pleno.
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
