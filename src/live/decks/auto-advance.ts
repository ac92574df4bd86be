import { state } from '#state/state'
import { deckOnAir, showSlide } from './show-slide'

let timer: ReturnType<typeof setInterval> | undefined

/** From the last slide it goes on with the first. */
function advance(): void {
  const deck = deckOnAir()
  if (deck) showSlide(deck, (state.livePresentationState.slideIdx + 1) % deck.slides.length)
}

export const stopAutoAdvance = (): void => clearInterval(timer)

/** Counts anew from here. Slides that are changed by hand leave it alone. */
export function restartPresAutoAdvanceTimer(): void {
  stopAutoAdvance()
  const { active, closing, autoAdvanceSec } = state.livePresentationState
  if (active && !closing && autoAdvanceSec > 0) timer = setInterval(advance, 1000 * autoAdvanceSec)
}
