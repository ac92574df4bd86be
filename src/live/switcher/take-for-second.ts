import { cloneScene } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { preparePresetInPreview } from './prepare-preset'
import { isLeftByTake, isPreviewNew, takePreviewToProgram } from './take'

/** Puts on air what the second console has chosen. Who prepared a scene here finds it as it was. */
export function takeForSecond(presetId: string, scene?: ScenePreset): void {
  const { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow } = state
  const isPrepared = isPreviewNew() && !isLeftByTake()
  // Not as a click of this operator: her own panel would give way to that of the scenes.
  preparePresetInPreview(presetId)
  if (scene) Object.assign(state, { previewScene: scene, selectedPreviewPresetId: presetId })
  takePreviewToProgram()
  if (!isPrepared) return
  Object.assign(state, { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow })
  raise('preview', 'variants')
}

/** In the second console the preview goes along with the air until somebody prepares a scene there: the next text would bring the old one back. */
export function followAirInPreview(): void {
  state.previewScene = cloneScene(state.programScene)
  state.selectedPreviewPresetId = state.liveProgramPresetId
  raise('preview', 'variants')
}
