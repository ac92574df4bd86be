import { isLeftByTake } from '#live/switcher/take'
import { on } from '#state/hub'
import { state } from '#state/state'
import { isPreparedSince, openScene } from './edit-scene'

let wasOpen = false

/** The editor opens with what was prepared since it was left, else with its own work. */
export function openWhatIsPrepared(): void {
  on('view', () => {
    const isOpen = state.activeView === 'editor'
    const isOpened = isOpen && !wasOpen
    wasOpen = isOpen
    if (isOpened && isPreparedSince() && !isLeftByTake() && !state.editorLiveBroadcast) openScene(state.previewScene)
  })
}
