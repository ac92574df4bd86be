import { get, getMany, keys, promisifyRequest, type UseStore } from 'idb-keyval'
import { uniqueStamp } from '#model/basics/chance'

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** Tells a database from an empty one that took its place. */
const partsOf = ({ objectStoreNames }: IDBDatabase) => [...objectStoreNames].join()

/** A database of values by key. It is opened again after it was closed, which is what a full disk does to it. */
export function connect<T>(name: string, whenClosed = () => {}) {
  let database: Promise<IDBDatabase> | undefined
  /** The parts of the one whose values are known here. */
  let known: string | undefined
  const forget = () => {
    database = undefined
  }

  function open(): Promise<IDBDatabase> {
    if (database) return database
    const request = indexedDB.open(name)
    request.onupgradeneeded = () => {
      for (const part of ['kv', `made ${uniqueStamp()}`]) request.result.createObjectStore(part)
    }
    database = promisifyRequest(request)
    database.then((db) => {
      known ??= partsOf(db)
      db.addEventListener('close', forget)
      db.addEventListener('close', whenClosed)
    }, forget)
    return database
  }

  /** Whether the browser threw the database away since it was asked last: it does so with all of them when a write fails on a full disk. */
  async function wasReplaced(): Promise<boolean> {
    const before = known
    known = partsOf(await open())
    return before !== undefined && before !== known
  }

  const store: UseStore = async (mode, use) => use((await open()).transaction('kv', mode).objectStore('kv'))

  /** Another program, a virus scanner say, may hold a file for a moment. */
  async function read(key: IDBValidKey, tries = 4): Promise<T | undefined> {
    try {
      return await get<T>(key, store)
    } catch (error) {
      if (tries === 1) throw error
      await wait(500)
      return read(key, tries - 1)
    }
  }

  /** The entries that are wanted, in the order of their keys. One that is damaged has no value, and keeps no other from being read. */
  async function readAll(
    isWanted: (key: IDBValidKey) => boolean = () => true,
  ): Promise<[IDBValidKey, T | undefined][]> {
    const found = (await keys(store)).filter(isWanted)
    const values = await getMany<T>(found, store).catch(() =>
      Promise.all(found.map((key) => read(key).catch(() => undefined))),
    )
    return found.map((key, index) => [key, values[index]])
  }

  /** Puts all or nothing, and answers once the disk has it; what has no value is deleted. */
  async function put(values: Iterable<readonly [IDBValidKey, T | undefined]>): Promise<void> {
    const db = await open()
    if (partsOf(db) !== known) throw new Error('What this was to be joined to is gone')
    // Unless it is strict, a power cut can leave a large text empty.
    const transaction = db.transaction('kv', 'readwrite', { durability: 'strict' })
    const kv = transaction.objectStore('kv')
    for (const [key, value] of values) {
      if (value === undefined) kv.delete(key)
      else kv.put(value, key)
    }
    // What is committed gets there, also when the page closes now.
    transaction.commit()
    const answered = new AbortController()
    // The transactions of a database that closes may never answer.
    const closed = new Promise((_, fail) => db.addEventListener('close', fail, { signal: answered.signal }))
    await Promise.race([promisifyRequest(transaction), closed]).finally(() => answered.abort())
  }

  return { read, readAll, put, wasReplaced }
}
