import { findDeck, findDeckOf, loadPresentationDeck } from '#library/decks/decks'
import type { PresentationDeck } from '#model/media/media-records'
import type { Press } from '#state/press'

/**
 * Goes on with the deck that a setlist or a favourite names, or tells that it is gone. It may have to be read first: a
 * start takes its time to read them all, and the other console may have brought it in since.
 */
export function withDeckOf(
  press: Press,
  { id = '', name = '' }: { id?: string; name?: string },
  act: (deck: PresentationDeck) => void,
): void {
  const known = findDeck(id)
  if (known) {
    act(known)
    return
  }
  void loadPresentationDeck(id).then(() => {
    const deck = findDeckOf(id, name)
    if (!deck) press.refuse('Esa Presentación no se encuentra cargada.')
    else act(deck)
  })
}
