import { entries, get, keys, promisifyRequest, type UseStore } from 'idb-keyval'
import { type Change, join, textOf, type Value } from './changes'

/** By key; nothing where a change was taken back. */
type Changes = ReadonlyMap<string, Change | undefined>

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** A database of values by key. It is opened again after it was closed, which is what a full disk does to it. */
function connect(name: string) {
  let database: Promise<IDBDatabase> | undefined
  const forget = () => {
    database = undefined
  }

  function open(): Promise<IDBDatabase> {
    if (database) return database
    const request = indexedDB.open(name)
    request.onupgradeneeded = () => request.result.createObjectStore('kv')
    database = promisifyRequest(request)
    database.then((db) => db.addEventListener('close', forget), forget)
    return database
  }

  const store: UseStore = async (mode, use) => use((await open()).transaction('kv', mode).objectStore('kv'))

  /** Puts all or nothing, and answers once the disk has it; what has no value is deleted. */
  async function put(values: ReadonlyMap<IDBValidKey, unknown>): Promise<void> {
    if (values.size === 0) return
    const db = await open()
    // Unless it is strict, a power cut can leave a large text empty.
    const transaction = db.transaction('kv', 'readwrite', { durability: 'strict' })
    const kv = transaction.objectStore('kv')
    for (const [key, value] of values) {
      if (value === undefined) kv.delete(key)
      else kv.put(value, key)
    }
    // What is committed gets there when the page closes now.
    transaction.commit()
    const answered = new AbortController()
    // The transactions of a database that closes may never answer.
    const closed = new Promise((_, fail) => db.addEventListener('close', fail, { signal: answered.signal }))
    await Promise.race([promisifyRequest(transaction), closed]).finally(() => answered.abort())
  }

  return { store, put }
}

/** Another program, a virus scanner say, may hold a file for a moment. */
async function read<T>(store: UseStore, key: IDBValidKey, tries = 4): Promise<T | undefined> {
  try {
    return await get<T>(key, store)
  } catch (error) {
    if (tries === 1) throw error
    await wait(500)
    return read(store, key, tries - 1)
  }
}

/** All entries by key. One that is damaged has no value, and keeps no other from being read. */
async function readAll<T>(store: UseStore): Promise<[IDBValidKey, T | undefined][]> {
  try {
    return await entries<IDBValidKey, T>(store)
  } catch {
    const each = (await keys(store)).map(async (key): Promise<[IDBValidKey, T | undefined]> => {
      return [key, await read<T>(store, key).catch(() => undefined)]
    })
    return Promise.all(each)
  }
}

/**
 * One text for each key. A library with pictures has many megabytes, and most saves change little of it: a change
 * is kept by itself at once and written into its text when there is time.
 */
export function openDatabase(name: string) {
  const texts = connect(name)
  const changes = connect(`${name}_changes`)

  async function readChanges(): Promise<[IDBValidKey, Change][]> {
    return (await readAll<Change>(changes.store)).flatMap(([place, change]) => (change ? [[place, change]] : []))
  }

  async function writeText(key: string, waiting: readonly [IDBValidKey, Change][]): Promise<void> {
    const isNew = waiting[0]?.[1].was === undefined
    const text: Value = await read<string>(texts.store, key).catch((error) =>
      isNew ? undefined : Promise.reject(error),
    )
    const value = waiting.reduce((joined, [, change]) => join(joined, change), text)
    await texts.put(new Map([[key, textOf(value)]]))
    await changes.put(new Map(waiting.map(([place]) => [place, undefined])))
  }

  const keep = (round: readonly IDBValidKey[], values: Changes): Promise<void> =>
    changes.put(new Map([...values].map(([key, change]) => [[...round, key], change])))

  return {
    /** All values by key; one that is damaged is missing there. */
    async read(): Promise<{ values: Map<string, Value>; hasChanges: boolean }> {
      // Changes first: one that gets into its text meanwhile may be joined to it again.
      const waiting = await readChanges()
      const values = new Map<string, Value>(
        (await readAll<string>(texts.store)).map(([key, text]) => [String(key), text]),
      )
      for (const [, change] of waiting) values.set(change.key, join(values.get(change.key), change))
      return { values, hasChanges: waiting.length > 0 }
    },

    /**
     * Keeps the changes of one round, in place of those that were kept under it before.
     * Answers the keys that were refused: when all together is, each has a try of its own.
     */
    async keep(round: readonly IDBValidKey[], values: Changes): Promise<Set<string>> {
      const refused = new Set<string>()
      try {
        await keep(round, values)
      } catch {
        for (const [key, change] of values) await keep(round, new Map([[key, change]])).catch(() => refused.add(key))
      }
      return refused
    },

    /** Writes the changes into their texts, in the order in which they were made. One window at a time does so. */
    writeTexts: (): Promise<void> =>
      navigator.locks.request(name, async () => {
        const waiting = await readChanges()
        for (const key of new Set(waiting.map(([, change]) => change.key))) {
          const own = waiting.filter(([, change]) => change.key === key)
          await writeText(key, own).catch((error) => console.warn(`${key} is not written yet:`, error))
        }
      }),
  }
}
