import { findDeck, findDeckOf, loadPresentationDeck } from '#library/decks/decks'
import { laterAsNow, launchesSoFar } from '#live/switcher/off-air'
import { refusal } from '#live/switcher/press-together'
import type { PresentationDeck } from '#model/media/media-records'

/**
 * Goes on with the deck that a setlist or a favourite names, or tells that it is gone. It may have to be read first: a
 * start takes its time to read them all, and the other console may have brought it in since.
 */
export function withDeckOf(id: string | undefined, name: string, act: (deck: PresentationDeck) => void): void {
  const known = findDeck(id ?? '')
  if (known) {
    act(known)
    return
  }
  const goOn = laterAsNow(act)
  const tell = refusal()
  const launches = launchesSoFar()
  void loadPresentationDeck(id ?? '').then(() => {
    const deck = findDeckOf(id, name)
    if (!deck) tell('Esa Presentación no se encuentra cargada.')
    else if (launches === launchesSoFar()) goOn(deck)
  })
}
