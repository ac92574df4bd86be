import { blankScene } from '#model/scenes/blank-scene'
import { state } from '#state/state'
import { showStudio } from '#state/views'
import { openScene } from './edit-scene'

/** Opens a new black scene in the editor. */
export function createAndLoadBlankCanvas(): void {
  state.editorBrushStrokes = []
  openScene(blankScene(), -1)
}

/** The same from another view. */
export function showBlankCanvas(): void {
  showStudio('fondos')
  createAndLoadBlankCanvas()
}
