import { deleteScenes, overlays } from '#library/scenes/library'
import { editPresetsLightly, putPresets } from '#library/scenes/presets'
import { uniqueStamp } from '#model/basics/chance'
import { cloneScene } from '#model/scenes/layer-factory'
import { newOverlay, readyForStudio } from '#model/scenes/overlay-plate'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showStudio } from '#state/views'
import { openScene } from './edit-scene'

/** The overlay in the studio, for as long as the desk runs. */
let selectedOverlayStudioId = ''

/** The overlay that is being edited: the first one when the chosen one is gone. */
export function getOrEnsureSelectedOverlayScene(): ScenePreset | undefined {
  const all = overlays()
  const overlay = all.find(({ id }) => id === selectedOverlayStudioId) ?? all[0]
  selectedOverlayStudioId = overlay?.id ?? ''
  return overlay
}

/** Completes the chosen overlay; it is stored with the next change. */
export function readySelectedOverlay(): void {
  const overlay = getOrEnsureSelectedOverlayScene()
  if (!overlay) return
  const ready = readyForStudio(overlay, state.activeOverlayIds.includes(overlay.id))
  editPresetsLightly((preset) => (preset === overlay ? ready : preset))
}

export function selectOverlay(id: string): void {
  selectedOverlayStudioId = id
  readySelectedOverlay()
  raise('editor')
}

/** Opens an overlay in its studio, from any view. */
export function editOverlay(id: string): void {
  selectOverlay(id)
  showStudio('overlays')
}

/** Opens all its layers in the scene editor; saved there, it is the same overlay. */
export function editOverlayLayers(overlay: ScenePreset): void {
  openScene(overlay, Math.max(0, overlay.layers.length - 1))
  showStudio('fondos')
}

function addOverlay(overlay: ScenePreset): void {
  void putPresets([overlay])
  selectOverlay(overlay.id)
}

export const createOverlay = (): void => addOverlay(newOverlay(state.ministryInfo.palette))

export const duplicateOverlay = (overlay: ScenePreset): void =>
  addOverlay({ ...cloneScene(overlay), id: `ov_custom_${uniqueStamp()}`, name: `${overlay.name} (Copia)` })

/** One on air goes off. */
export function deleteOverlay(overlay: ScenePreset): void {
  deleteScenes([overlay])
  selectOverlay('')
}
