import { promisifyRequest } from 'idb-keyval'

/** Opens a database of records that carry their `id`, all in one store. */
export function openRecords(name: string, store: string): Promise<IDBDatabase> {
  const request = indexedDB.open(name, 1)
  request.onupgradeneeded = () => request.result.createObjectStore(store, { keyPath: 'id' })
  return promisifyRequest(request)
}

/** Reads and changes the records of a store. Its database is open only while something is asked of it. */
export function recordsIn(store: string, open: () => Promise<IDBDatabase>) {
  async function withDatabase<T>(use: (database: IDBDatabase) => Promise<T>): Promise<T> {
    const database = await open()
    // A full disk closes it, and what was asked of it may then never be answered.
    const closed = new Promise<never>((_, fail) => {
      database.onclose = () => fail(new Error('The database was closed'))
    })
    return Promise.race([use(database), closed]).finally(() => database.close())
  }

  return {
    read: <T>(ask: (records: IDBObjectStore) => IDBRequest<T>): Promise<T> =>
      withDatabase((database) => promisifyRequest(ask(database.transaction(store).objectStore(store)))),

    /** Is done once the disk has it. */
    change: (work: (records: IDBObjectStore) => void): Promise<void> =>
      withDatabase((database) => {
        // Unless it is strict, a power cut can take what was reported as kept.
        const transaction = database.transaction(store, 'readwrite', { durability: 'strict' })
        work(transaction.objectStore(store))
        return promisifyRequest(transaction)
      }),
  }
}
