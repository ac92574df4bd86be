import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'

export const showsDecks = (): boolean => state.activeView === 'home' && state.homeCenterSubTab === 'presentations'

/** One slide on or back: of the presentations while they are on show, else of the text on air, else of the presentation there. */
export function stepSlides(press: Press, delta: number): void {
  const { active, closing } = state.liveWorshipState
  if (active && !closing && !showsDecks()) actions.stepWorshipSlide?.(delta)
  else actions.stepPresentationSlide?.(press, delta)
}
