import { cloneScene } from '#model/scenes/layer-factory'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { swapPreviewAndProgram } from './take'

/** In the second console: the main one puts on air what is prepared here. */
export function takePreparedHere(press: Press): void {
  actions.takeScene?.(press, state.selectedPreviewPresetId, state.previewScene)
  swapPreviewAndProgram()
}

/** In the second console the preview goes along with the air until somebody prepares a scene there: the next text would bring the old one back. */
export function followAirInPreview(): void {
  state.previewScene = cloneScene(state.programScene)
  state.selectedPreviewPresetId = state.liveProgramPresetId
  raise('preview', 'variants')
}
