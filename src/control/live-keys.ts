import { actions } from '#state/actions'
import { state } from '#state/state'

interface LiveKey {
  press: () => void
  /** The fields that have another use for it. */
  keptBy: string
}

const texts = 'textarea, select, input:not([type=checkbox], [type=radio], [type=range], [type=button])'
const fields = 'textarea, select, input'

const keys: Partial<Record<string, LiveKey>> = {
  F9: { press: () => actions.toggleHideMainLyrics?.(), keptBy: texts },
  Escape: { press: () => actions.closeLiveWorshipSong?.(), keptBy: texts },
  ArrowLeft: { press: () => actions.stepWorshipSlide?.(-1), keptBy: fields },
  ArrowRight: { press: () => actions.stepWorshipSlide?.(1), keptBy: fields },
}

/** The keys of the text on air. Menus, dialogs and cards come first; a key that is held down counts once. */
export function answerLiveKeys(): void {
  window.addEventListener('keydown', (event) => {
    const key = keys[event.key]
    const isElsewhere = event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey
    if (!key || isElsewhere || !state.liveWorshipState.active || document.activeElement?.matches(key.keptBy)) return
    event.preventDefault()
    if (!event.repeat) key.press()
  })
}
