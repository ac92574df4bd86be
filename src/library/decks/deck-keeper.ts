// A worker: to pack a deck of sixty photos for the disk takes a second.
import { promisifyRequest } from 'idb-keyval'
import type { PresentationDeck } from '#model/media-records'
import { answerQuestions } from '../ask-worker'

export type DeckErrand = { save: PresentationDeck } | { remove: string } | { read: string } | 'list'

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
    database.onclose = () => fail(new Error('The database was closed'))
  })
  return Promise.race([use(database), closed]).finally(() => database.close())
}

/** Is done once the disk has it. */
const change = (work: (decks: IDBObjectStore) => void) =>
  withDatabase((database) => {
    // Unless it is strict, a power cut can take what was reported as kept.
    const transaction = database.transaction(DECKS, 'readwrite', { durability: 'strict' })
    work(transaction.objectStore(DECKS))
    return promisifyRequest(transaction)
  })

const read = <T>(work: (decks: IDBObjectStore) => IDBRequest<T>) =>
  withDatabase((database) => promisifyRequest(work(database.transaction(DECKS).objectStore(DECKS))))

answerQuestions((errand: DeckErrand) => {
  if (errand === 'list') return read((decks) => decks.getAllKeys())
  if ('read' in errand) return read((decks) => decks.get(errand.read))
  return change((decks) => ('save' in errand ? decks.put(errand.save) : decks.delete(errand.remove)))
})
