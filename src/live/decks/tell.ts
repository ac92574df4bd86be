import { findDeck } from '#library/decks/decks'
import { keepSoon, post } from '#live/windows/live-sync'
import { actions } from '#state/actions'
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

/** Has the windows load a slide that is probably shown next. A deck on air has its own next slide there. */
export function loadSlideAhead(presId: string, index = 0): void {
  const picture = state.livePresentationState.active ? undefined : findDeck(presId)?.slides[index]?.dataUrl
  if (picture) post({ type: 'PRES_AHEAD', slideUrl: addressOf(picture) })
}

let prepared = ''

/** Has the slide ready that waits in preview. */
export function tellPreparedSlide(): void {
  const slide = state.livePresentationState.active ? undefined : preparedSlide()
  const isNew = slide && slide.address !== prepared
  prepared = slide?.address ?? ''
  if (isNew) actions.loadSlideAhead?.(slide.deck.id, slide.index)
}
