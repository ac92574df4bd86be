import { isLeftByTake, isPreviewNew } from '#live/switcher/take'
import { on } from '#state/hub'
import { state } from '#state/state'
import { hasUnsavedChanges, isPreparedSince, openScene } from './edit-scene'

let wasOpen = false

/** What went on air meanwhile is in preview, too, though nobody has prepared it: it takes no place of unsaved work. */
const isPrepared = () => isPreparedSince() && !isLeftByTake() && (isPreviewNew() || !hasUnsavedChanges())

/** The editor opens with what was prepared since it was left, else with its own work. */
export function openWhatIsPrepared(): void {
  on('view', () => {
    const isOpen = state.activeView === 'editor'
    const isOpened = isOpen && !wasOpen
    wasOpen = isOpen
    if (isOpened && isPrepared() && !state.editorLiveBroadcast) openScene(state.previewScene)
  })
}
