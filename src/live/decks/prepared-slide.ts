import { getSelectedPresentationDeck } from '#library/decks/decks'
import { clamp } from '#model/basics/arithmetic'
import { state } from '#state/state'

/** The slide that waits in preview, while the presentations are on show. */
export function preparedSlide() {
  const deck = state.homeCenterSubTab === 'presentations' ? getSelectedPresentationDeck() : undefined
  if (!deck || deck.slides.length === 0) return undefined
  const index = clamp(state.pvwPresentationSlideIdx, 0, deck.slides.length - 1)
  return { deck, index, address: deck.slides[index]?.dataUrl ?? '' }
}
