/*
 * Compares the slide waiting in preview with the one on air, and puts it there through the shared
 * action table: while no go-live action is registered, a take does nothing.
 */
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import type { preparedSlide } from './prepared-slide'
import { deckOnAir } from './show-slide'

type Prepared = NonNullable<ReturnType<typeof preparedSlide>>

/** Whether the slide is another one than that on air. */
export const isSlideNew = ({ deck, index }: Prepared): boolean =>
  deckOnAir()?.id !== deck.id || state.livePresentationState.slideIdx !== index

export const takePreparedSlide = (press: Press, { deck, index }: Prepared): void =>
  void actions.goLiveWithPresentation?.(press, deck.id, index)
