import { createStore, entries, get, keys, promisifyRequest } from 'idb-keyval'

/** Texts by key; where nothing stands in place of a text, there is none or it shall go. */
export type Texts = ReadonlyMap<string, string | undefined>

/** Makes the text to write out of the one that stands there. */
type Merge = (key: string, current: string | undefined) => string | undefined

const put = (kv: IDBObjectStore, key: string, text: string | undefined) =>
  text === undefined ? kv.delete(key) : kv.put(text, key)

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

export function openDatabase(name: string) {
  const database = createStore(name, 'kv')
  const damaged = new Set<string>()
  let underWay: IDBTransaction | undefined

  /** The text, or nothing when it is damaged. Another program, a virus scanner say, may hold its file for a moment. */
  async function readText(key: string, tries = 4): Promise<string | undefined> {
    try {
      return await get<string>(key, database)
    } catch (error) {
      if (tries === 1) {
        console.error(`${key} is damaged:`, error)
        damaged.add(key)
        return undefined
      }
      await wait(500)
      return readText(key, tries - 1)
    }
  }

  const read = async (wanted: string[]): Promise<Texts> =>
    new Map(await Promise.all(wanted.map(async (key) => [key, await readText(key)] as const)))

  /** Writes all or nothing. */
  async function commit(changes: Texts, merge?: Merge): Promise<void> {
    const { db } = await database('readonly', (kv) => kv.transaction)
    // Unless it is strict, a power cut can leave a large text empty.
    const transaction = db.transaction('kv', 'readwrite', { durability: 'strict' })
    const kv = transaction.objectStore('kv')
    for (const [key, text] of changes) {
      if (merge && !damaged.has(key)) {
        const reading = kv.get(key)
        reading.onsuccess = () => put(kv, key, merge(key, reading.result))
      } else {
        put(kv, key, text)
      }
    }
    if (!merge) transaction.commit()
    underWay = transaction
    await promisifyRequest(transaction)
    for (const key of changes.keys()) damaged.delete(key)
  }

  return {
    read,

    async readAll(): Promise<Texts> {
      try {
        return new Map(await entries<string, string>(database))
      } catch {
        // One text that can't be read keeps all from being read together.
        return read(await keys<string>(database))
      }
    },

    /** Answers the keys that were refused: when all together is, each has a try of its own. */
    async write(changes: Texts, merge?: Merge): Promise<Set<string>> {
      const refused = new Set<string>()
      if (changes.size === 0) return refused
      try {
        await commit(changes, merge)
      } catch {
        for (const [key, text] of changes) await commit(new Map([[key, text]]), merge).catch(() => refused.add(key))
      }
      return refused
    },

    /** For a window that closes: waits for nothing, not even for what is under way. */
    writeAtOnce(changes: Texts): void {
      if (changes.size === 0) return
      try {
        underWay?.abort()
      } catch {
        // It is done.
      }
      commit(changes).catch(() => {})
    },
  }
}
