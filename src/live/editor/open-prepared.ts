import { isLeftByTake } from '#live/switcher/take'
import { on } from '#state/hub'
import { state } from '#state/state'
import { isPreparedSince, openScene } from './edit-scene'

let wasOpen = false

/** Who opens the editor finds there what was prepared since, and else the own work as it was. */
export function openWhatIsPrepared(): void {
  on('view', () => {
    const isOpen = state.activeView === 'editor'
    const isOpened = isOpen && !wasOpen
    wasOpen = isOpen
    if (isOpened && isPreparedSince() && !isLeftByTake() && !state.editorLiveBroadcast) openScene(state.previewScene)
  })
}
