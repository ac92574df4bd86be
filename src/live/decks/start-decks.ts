import { loadAllPresentationsFromIdb } from '#library/decks/decks'
import { actions } from '#state/actions'
import { restartPresAutoAdvanceTimer } from './auto-advance'
import { closeLivePresentation } from './close'
import { goLiveWithPresentation } from './go-live'
import { jumpToPresentationSlide, stepPresentationSlide } from './step'

/** Everything of the deck on air by name, for keys, pads, phones, cues and the running order. */
export function offerDeckActions(): void {
  Object.assign(actions, {
    goLiveWithPresentation,
    jumpToPresentationSlide,
    stepPresentationSlide,
    closeLivePresentation,
  } satisfies Partial<typeof actions>)
}

/** Brings back the stored decks. One that was on air when the console broke down goes on by itself. */
export async function startDecks(): Promise<void> {
  restartPresAutoAdvanceTimer()
  await loadAllPresentationsFromIdb()
}
