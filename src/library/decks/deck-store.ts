import { promisifyRequest } from 'idb-keyval'
import type { PresentationDeck } from '#model/media-records'

const DECKS = 'decks'

function openPresIdb(): Promise<IDBDatabase> {
  const request = indexedDB.open('ZOLVA_VJ_PRESENTATIONS_DB_V48', 1)
  request.onupgradeneeded = () => request.result.createObjectStore(DECKS, { keyPath: 'id' })
  return promisifyRequest(request)
}

async function withDatabase<T>(use: (database: IDBDatabase) => Promise<T>): Promise<T> {
  const database = await openPresIdb()
  // A full disk closes it, and what was asked of it may then never be answered.
  const closed = new Promise<never>((_, fail) => {
    database.onclose = fail
  })
  return Promise.race([use(database), closed]).finally(() => database.close())
}

/** Answers whether the disk has it. */
async function change(work: (decks: IDBObjectStore) => void): Promise<boolean> {
  try {
    await withDatabase((database) => {
      // Unless it is strict, a power cut can take what was reported as kept.
      const transaction = database.transaction(DECKS, 'readwrite', { durability: 'strict' })
      work(transaction.objectStore(DECKS))
      return promisifyRequest(transaction)
    })
    return true
  } catch (error) {
    console.warn('A presentation could not be stored:', error)
    return false
  }
}

export const savePresentationDeckToIdb = (deck: PresentationDeck): Promise<boolean> =>
  change((decks) => decks.put(deck))

export const deletePresentationDeckFromIdb = (deckId: string): Promise<boolean> =>
  change((decks) => decks.delete(deckId))

/** All decks that can be read. Each is read by itself: their pictures at once would stop the monitors, and a damaged one keeps no other away. */
export const readPresentationDecks = (): Promise<PresentationDeck[]> =>
  withDatabase(async (database) => {
    const decks = () => database.transaction(DECKS).objectStore(DECKS)
    const found: PresentationDeck[] = []
    for (const id of await promisifyRequest(decks().getAllKeys())) {
      const deck = await promisifyRequest<PresentationDeck>(decks().get(id)).catch((error) => {
        console.warn(`The presentation ${id} can't be read:`, error)
      })
      if (Array.isArray(deck?.slides)) found.push(deck)
    }
    return found
  })
