import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { state } from '#state/state'
import { showStudio } from '#state/views'
import { openScene } from './edit-scene'

/** Prepares a preset and opens it in the scene editor, with the settings of its top layer. */
export function editPreset(id: string): void {
  preparePresetInPreview(id, true)
  openScene(state.previewScene, Math.max(0, state.previewScene.layers.length - 1))
  showStudio('fondos')
}
