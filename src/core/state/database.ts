import { createStore, entries, getMany, promisifyRequest } from 'idb-keyval'

/** New texts by key; nothing in place of a text removes the key. */
export type Changes = ReadonlyMap<string, string | undefined>

export function openDatabase(name: string) {
  const database = createStore(name, 'kv')

  const commit = (changes: Changes) =>
    database('readwrite', (kv) => {
      for (const [key, text] of changes) {
        if (text === undefined) kv.delete(key)
        else kv.put(text, key)
      }
      // Without this, a transaction ends only after its requests are answered: too late for a window that closes.
      kv.transaction.commit()
      return promisifyRequest(kv.transaction)
    })

  return {
    readAll: async () => entries<string, string>(database),
    read: (keys: string[]) => getMany<string>(keys, database),

    /** Writes all at once. When that is refused, each key has a try of its own; answers the keys that were refused. */
    async write(changes: Changes): Promise<Set<string>> {
      const refused = new Set<string>()
      if (changes.size === 0) return refused
      try {
        await commit(changes)
      } catch {
        for (const [key, text] of changes) await commit(new Map([[key, text]])).catch(() => refused.add(key))
      }
      return refused
    },
  }
}
