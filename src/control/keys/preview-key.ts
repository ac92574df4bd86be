import { hasFile, playOrPausePreview } from '#live/media-preview/player'
import { state } from '#state/state'

/** Where the key has another meaning: it types, ticks, chooses or presses there. */
const elsewhere = 'input, textarea, select, dialog *, [popover] *, .zolva-ctx-menu *'

const isMeant = () =>
  state.activeView === 'home' &&
  state.homeCenterSubTab === 'media' &&
  hasFile() &&
  !document.activeElement?.matches(elsewhere)

/** Space plays and pauses the media preview while its tab is shown. It comes before all other keys: usually Space is a take. */
export function answerPreviewKey(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      if (event.code !== 'Space' || !isMeant()) return
      event.preventDefault()
      event.stopImmediatePropagation()
      if (!event.repeat) playOrPausePreview()
    },
    true,
  )
}
