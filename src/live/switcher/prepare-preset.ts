import { cloneScene, ensureBaseLayer } from '#model/scenes/layer-factory'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showContext } from '#state/views'

/**
 * Puts a copy of a stored scene in preview; nothing is saved or sent. The variants follow the preview
 * only when the operator picked the scene by hand.
 */
export function preparePresetInPreview(id: string, clickedExplicitly = false): void {
  if (clickedExplicitly && state.homeCenterSubTab === 'presets') showContext('presets')
  const preset = state.presets.find((scene) => scene.id === id)
  if (!preset) return
  state.selectedPreviewPresetId = id
  state.activeVariantIdx = 0
  state.previewScene = ensureBaseLayer(cloneScene(preset))
  if (clickedExplicitly) state.variantsFollow = 'preview'
  else if (state.variantsFollow === 'preview') state.variantsFollow = 'program'
  raise('preview', 'variants')
}
