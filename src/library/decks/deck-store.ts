import type { PresentationDeck } from '#model/media-records'
import { askWorker } from '../ask-worker'
import type { DeckErrand } from './deck-keeper'

let keeper: Worker | undefined

function send<Answer = unknown>(errand: DeckErrand): Promise<Answer> {
  keeper ??= new Worker(new URL('./deck-keeper.ts', import.meta.url), { type: 'module' })
  return askWorker(keeper, errand)
}

/** Answers whether the disk has it. */
const keep = (errand: DeckErrand): Promise<boolean> =>
  send(errand).then(
    () => true,
    (error) => {
      console.warn('A presentation could not be stored:', error)
      return false
    },
  )

export const savePresentationDeckToIdb = (deck: PresentationDeck): Promise<boolean> => keep({ save: deck })

export const deletePresentationDeckFromIdb = (deckId: string): Promise<boolean> => keep({ remove: deckId })

/** All decks that can be read, one after the other: their pictures at once would stop the monitors. */
export async function readPresentationDecks(): Promise<PresentationDeck[]> {
  const found: PresentationDeck[] = []
  for (const id of await send<string[]>('list')) {
    const deck = await send<PresentationDeck>({ read: id }).catch((error) => {
      console.warn(`The presentation ${id} can't be read:`, error)
    })
    if (Array.isArray(deck?.slides)) found.push(deck)
  }
  return found
}
