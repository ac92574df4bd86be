/*
 * Takes the deck off the air, either at once or by marking it as closing and leaving the rest to
 * the fade, whose end redraws the deck views.
 */
import { onFadeEnd } from '#live/frames/frame-loop'
import { staysFor } from '#live/switcher/off-air'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { stopAutoAdvance } from './auto-advance'
import { tellDeck } from './tell'

/** Fades the deck out, or takes it off the air at once. */
export function closeLivePresentation(immediate = false): void {
  if (staysFor(pressedHere(), 'deck')) return
  const live = state.livePresentationState
  stopAutoAdvance()
  // A repeated fading close does nothing, while an immediate one still cuts a running fade short.
  if (!live.active || (live.closing && !immediate)) return
  state.livePresentationState = immediate
    ? { ...live, active: false, closing: false, alpha: 0 }
    : { ...live, closing: true }
  tellDeck()
  // Already reported if a fade was under way.
  if (!live.closing) emitInternalEventForAutomation('on_pres_close', { name: live.title })
}

onFadeEnd((fade) => {
  if (fade === 'presentation') raise('decks')
})
