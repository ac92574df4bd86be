import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { onFadeEnd } from '../frame-loop'
import { keepSoon } from '../live-sync'
import { stopAutoAdvance } from './auto-advance'
import { emitLivePresentationSync, tellDeck } from './tell'

/** The other console has a deck in the hall. */
let isElsewhere = false

/** Fades the deck out, or takes it off the air at once; also one of the other console. */
export function closeLivePresentation(immediate = false): void {
  const live = state.livePresentationState
  stopAutoAdvance()
  if (isElsewhere && !live.active) emitLivePresentationSync()
  isElsewhere = false
  if (!live.active || (live.closing && !immediate)) return
  state.livePresentationState = immediate
    ? { ...live, active: false, closing: false, alpha: 0 }
    : { ...live, closing: true }
  tellDeck()
  if (!live.closing) emitInternalEventForAutomation('on_pres_close', { name: live.title })
}

/** The other console has shown or closed a deck. One here leaves without a word: windows go by what they heard last. */
export function leaveAirToDeckElsewhere(isShown: boolean): void {
  isElsewhere = isShown
  stopAutoAdvance()
  if (!state.livePresentationState.active) return
  state.livePresentationState = { ...state.livePresentationState, active: false, closing: false, alpha: 0 }
  keepSoon()
  raise('decks')
}

onFadeEnd((fade) => {
  if (fade === 'presentation') raise('decks')
})
