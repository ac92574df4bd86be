import { hideCleanOutput } from '#live/outputs/clean-output'
import { closeAllActiveOutputsNow } from '#live/outputs/registry'
import { state } from '#state/state'

/** Escape with two of the other keys closes every output; alone it hides the one that covers the console, and means nothing else then. */
export function answerEmergencyKeys(): void {
  window.addEventListener('keydown', (event) => {
    const { code, shiftKey, ctrlKey, altKey } = event
    if (code !== 'Escape') return
    if ([shiftKey, ctrlKey, altKey].filter(Boolean).length > 1) {
      event.preventDefault()
      closeAllActiveOutputsNow()
    } else if (state.isCleanOutputShown) {
      event.preventDefault()
      hideCleanOutput()
    }
  })
}
