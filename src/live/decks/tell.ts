import { keepSoon, post } from '#live/windows/live-sync'
import type { PresentationDeck } from '#model/media/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { preparedSlide } from './prepared-slide'
import { addressOf } from './slide-addresses'

/** Tells the windows which slide is on air. A deck that fades out is gone there at once. */
export function emitLivePresentationSync(): void {
  const deck = state.livePresentationState
  if (!deck.active || deck.closing) {
    post({ type: 'PRES_SYNC', state: { active: false } })
    return
  }
  // After a crash the windows go on showing the slide until the console has read it again.
  if (!deck.curSlideUrl) return
  const pictures = {
    prevSlideUrl: '',
    curSlideUrl: addressOf(deck.curSlideUrl),
    nextSlideUrl: addressOf(deck.nextSlideUrl),
  }
  post({ type: 'PRES_SYNC', state: { ...deck, ...pictures } })
}

/** After every change of the deck on air. */
export function tellDeck(): void {
  emitLivePresentationSync()
  keepSoon()
  raise('decks')
}

let prepared = ''

/** Has the windows load the slide that waits in preview. Another deck may be on air there, from the second console. */
export function tellPreparedSlide(): void {
  const slideUrl = state.livePresentationState.active ? '' : addressOf(preparedSlide()?.address ?? '')
  if (slideUrl && slideUrl !== prepared) post({ type: 'PRES_AHEAD', slideUrl })
  prepared = slideUrl
}

/** Has the windows load the first slide of the deck that comes next. One on air has its own next slide there. */
export function tellDeckAhead(deck: Readonly<PresentationDeck> | undefined): void {
  const picture = state.livePresentationState.active ? '' : deck?.slides[0]?.dataUrl
  if (picture) post({ type: 'PRES_AHEAD', slideUrl: addressOf(picture) })
}
