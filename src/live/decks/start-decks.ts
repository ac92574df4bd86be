import { decksSettled } from '#library/decks/deck-store'
import { followDecks, loadAllPresentationsFromIdb, loadPresentationDeck } from '#library/decks/decks'
import { actions } from '#state/actions'
import { beforeLeaving } from '#state/before-leaving'
import { on } from '#state/hub'
import { state } from '#state/state'
import { restartPresAutoAdvanceTimer } from './auto-advance'
import { closeLivePresentation } from './close'
import { followDecksOnAir } from './edit-deck'
import { goLiveWithPresentation } from './go-live'
import { setDeckLook } from './look'
import { deckOnAir, slideOf } from './show-slide'
import { jumpToPresentationSlide, stepPresentationSlide } from './step'
import { loadSlideAhead, tellDeck, tellPreparedSlide } from './tell'

/** Everything of the deck on air by name, for keys, pads, phones, cues and the running order. */
export function offerDeckActions(): void {
  Object.assign(actions, {
    goLiveWithPresentation,
    jumpToPresentationSlide,
    stepPresentationSlide,
    closeLivePresentation,
    setDeckLook,
    loadSlideAhead,
  } satisfies Partial<typeof actions>)
}

/** Goes on with the slide that was on air when the console broke down. */
async function resumeDeck(): Promise<void> {
  const { active, presId, slideIdx } = state.livePresentationState
  if (!active) return
  await loadPresentationDeck(presId)
  const deck = deckOnAir()
  if (deck) {
    state.livePresentationState = { ...state.livePresentationState, ...slideOf(deck, slideIdx) }
    tellDeck()
    restartPresAutoAdvanceTimer()
  } else {
    closeLivePresentation(true)
  }
}

/** Brings in the stored decks. */
export async function bringInDecks(): Promise<void> {
  beforeLeaving(decksSettled)
  on(['decks', 'view'], tellPreparedSlide)
  followDecks()
  await loadAllPresentationsFromIdb()
}

/** The same, but first the one on air. */
export async function startDecks(): Promise<void> {
  followDecksOnAir()
  await resumeDeck()
  await bringInDecks()
}
