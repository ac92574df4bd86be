import type { DeckLook } from '#model/media/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { restartPresAutoAdvanceTimer } from './auto-advance'
import { tellDeck } from './tell'

/** How decks are shown from now on. The one on air has the new fit at once, and the transition with its next slide. */
export function setDeckLook(look: Partial<DeckLook>): void {
  state.livePresentationState = { ...state.livePresentationState, ...look }
  restartPresAutoAdvanceTimer()
  if (state.livePresentationState.active) tellDeck()
  else raise('decks')
}
