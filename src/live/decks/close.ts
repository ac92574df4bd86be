import { onFadeEnd } from '#live/frames/frame-loop'
import { elsewhere } from '#live/switcher/stop-media'
import { keepSoon } from '#live/windows/live-sync'
import type { PresSync } from '#model/desk/messages'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { stopAutoAdvance } from './auto-advance'
import { tellDeck } from './tell'

/** Fades the deck out, or takes it off the air at once; also one of the other console. */
export function closeLivePresentation(immediate = false): void {
  const live = state.livePresentationState
  stopAutoAdvance()
  if (elsewhere.deck && !live.active) tellDeck()
  elsewhere.deck = false
  if (!live.active || (live.closing && !immediate)) return
  state.livePresentationState = immediate
    ? { ...live, active: false, closing: false, alpha: 0 }
    : { ...live, closing: true }
  tellDeck()
  if (!live.closing) emitInternalEventForAutomation('on_pres_close', { name: live.title })
}

/** The other console has shown or closed a deck. One here leaves without a word: windows go by what they heard last. */
export function leaveAirToDeckElsewhere(shown: PresSync['state']): void {
  elsewhere.deck = shown.active
  elsewhere.names.deck = shown.active ? shown.title : ''
  raise('decks')
  stopAutoAdvance()
  if (!state.livePresentationState.active) return
  state.livePresentationState = { ...state.livePresentationState, active: false, closing: false, alpha: 0 }
  keepSoon()
}

onFadeEnd((fade) => {
  if (fade === 'presentation') raise('decks')
})
