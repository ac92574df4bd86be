import { raise } from '#state/hub'
import { state } from '#state/state'
import { keepSoon, post } from '../live-sync'
import { preparedSlide } from './prepared-slide'
import { addressOf } from './slide-addresses'

const preparedAddress = () => addressOf(preparedSlide()?.address ?? '')

/** Tells the windows which slide is on air. A deck that fades out is gone there at once. */
export function emitLivePresentationSync(): void {
  const deck = state.livePresentationState
  if (!deck.active || deck.closing) {
    post({ type: 'PRES_SYNC', state: { active: false, nextSlideUrl: preparedAddress() } })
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

/**
 * Has the windows load the slide that waits in preview, so that it is there as soon as it is taken.
 * The second console keeps quiet: it would take the main one's deck off the air.
 */
export function tellPreparedSlide(): void {
  if (state.IS_COMPANION_CONTROL_WIN) return
  const address = state.livePresentationState.active ? '' : preparedAddress()
  if (address && address !== prepared) emitLivePresentationSync()
  prepared = address
}
