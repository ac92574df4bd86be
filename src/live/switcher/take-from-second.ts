import { cloneScene } from '#model/scenes/layer-factory'
import type { Actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { bringScene, sceneOfCatalogue, swapPreviewAndProgram } from './take'

/** In the second console: what it puts on air comes in the main one, with its colours from here, and here in its monitors. */
export function takesFromSecond(ask: Actions['takeScene']): Pick<Actions, 'takeScene' | 'takePreviewToProgram'> {
  return {
    takeScene(press, id, scene = sceneOfCatalogue(id)) {
      if (!scene) return
      ask(press, id, scene)
      bringScene(press, scene, id)
    },
    takePreviewToProgram(press) {
      ask(press, state.selectedPreviewPresetId, state.previewScene)
      swapPreviewAndProgram(press)
    },
  }
}

/** In the second console the preview goes along with the air until somebody prepares a scene there: the next text would bring the old one back. */
export function followAirInPreview(): void {
  state.previewScene = cloneScene(state.programScene)
  state.selectedPreviewPresetId = state.liveProgramPresetId
  raise('preview', 'variants')
}
