import { getSelectedPresentationDeck } from '#library/decks/decks'
import { clamp } from '#model/arithmetic'
import { state } from '#state/state'
import { goLiveWithPresentation } from './go-live'
import { deckOnAir } from './show-slide'

/** The slide that waits in preview, while the presentations are on show. */
export function preparedSlide() {
  const deck = state.homeCenterSubTab === 'presentations' ? getSelectedPresentationDeck() : undefined
  if (!deck || deck.slides.length === 0) return undefined
  const index = clamp(state.pvwPresentationSlideIdx, 0, deck.slides.length - 1)
  return { deck, index, address: deck.slides[index]?.dataUrl ?? '' }
}

type Prepared = NonNullable<ReturnType<typeof preparedSlide>>

/** Whether the slide is another one than that on air. */
export const isSlideNew = ({ deck, index }: Prepared): boolean =>
  deckOnAir()?.id !== deck.id || state.livePresentationState.slideIdx !== index

export const takePreparedSlide = ({ deck, index }: Prepared): boolean => goLiveWithPresentation(deck.id, index)
