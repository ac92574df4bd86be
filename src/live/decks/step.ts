import { findDeck, getSelectedPresentationDeck, isSelected, selectDeck } from '#library/decks/decks'
import { clamp } from '#model/basics/arithmetic'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { goLiveWithPresentation } from './go-live'
import { deckOnAir, showSlide } from './show-slide'

/** Shows a slide of the deck on air; of another deck it is prepared, or goes on air with it. Answers whether it is on air. */
export function jumpToPresentationSlide(press: Press, index: number, presId = '', goLiveIfOff = false): boolean {
  const deck = presId ? findDeck(presId) : getSelectedPresentationDeck()
  if (!deck || deck.slides.length === 0) return false
  const slide = clamp(index, 0, deck.slides.length - 1)
  if (deck.id === deckOnAir()?.id) {
    showSlide(deck, slide)
    raise('decks')
    return true
  }
  if (isSelected(deck)) selectDeck(deck.id, slide)
  return goLiveIfOff && goLiveWithPresentation(press, deck.id, slide)
}

/** Moves on air by so many slides, up to the first or last one; without a deck there, in the preview. Answers whether there was a deck to move in. */
export function stepPresentationSlide(press: Press, delta: number): boolean {
  const live = deckOnAir()
  const deck = live ?? getSelectedPresentationDeck()
  if (!deck || deck.slides.length === 0) return false
  const from = live ? state.livePresentationState.slideIdx : state.pvwPresentationSlideIdx
  jumpToPresentationSlide(press, from + delta, deck.id)
  return true
}
