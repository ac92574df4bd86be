import { raise } from '#state/hub'
import { state } from '#state/state'
import { keepSoon, post } from '../live-sync'

/** Tells the windows which slide is on air. A deck that fades out is gone there at once. */
export function emitLivePresentationSync(): void {
  const deck = state.livePresentationState
  post({ type: 'PRES_SYNC', state: deck.active && !deck.closing ? { ...deck } : { active: false } })
}

/** After every change of the deck on air. */
export function tellDeck(): void {
  emitLivePresentationSync()
  keepSoon()
  raise('decks')
}
