import { promisifyRequest } from 'idb-keyval'
import type { BibleVerseRow } from '#model/bible-records'
import { chance } from '#model/chance'
import { records } from '#model/plain-data'

const STORE = 'bible_store'
const ID = 'master_verses'

function openZolvaBibleIdb(): Promise<IDBDatabase> {
  const request = indexedDB.open('ZOLVA_VJ_BIBLE_DB_V45', 1)
  request.onupgradeneeded = () => request.result.createObjectStore(STORE, { keyPath: 'id' })
  return promisifyRequest(request)
}

async function use<T>(mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const database = await openZolvaBibleIdb()
  try {
    const transaction = database.transaction(STORE, mode, { durability: 'strict' })
    const isDone = promisifyRequest(transaction)
    const [answer] = await Promise.all([promisifyRequest(ask(transaction.objectStore(STORE))), isDone])
    return answer
  } finally {
    database.close()
  }
}

/** The browser's own copy of the Bible, all of it in one record. */
export const bibleDatabase = {
  isEmpty: async (): Promise<boolean> => (await use('readonly', (store) => store.count(ID))) === 0,
  read: async (): Promise<BibleVerseRow[]> => records((await use('readonly', (store) => store.get(ID)))?.verses),
  write: (verses: readonly BibleVerseRow[]) =>
    use('readwrite', (store) => store.put({ id: ID, updatedAt: chance.wallClock(), verses })),
}
