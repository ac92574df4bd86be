import { type Change, changeOf, join, listOf, type Value } from './changes'

/** A value, or a function that makes it when it is written. */
export type Source = Value | (() => Value)

const resolve = (source: Source): Value => (typeof source === 'function' ? source() : source)

/** The stored values in memory: what the database holds, and what was set since. */
export function holdValues() {
  const kept = new Map<string, Value>()
  const due = new Map<string, Source>()
  /** What is being written. */
  const taken = new Map<string, Value>()
  const starts = new Map<string, Value>()

  const newest = (key: string): Value => (due.has(key) ? resolve(due.get(key)) : kept.get(key))

  return {
    kept,
    newest,
    dueKeys: () => due.keys(),
    set: (key: string, source: Source) => due.set(key, source),

    beginWith(sources: Record<string, Source>): void {
      for (const key of Object.keys(sources)) if (!kept.has(key)) starts.set(key, resolve(sources[key]))
    },

    list(key: string): readonly unknown[] | undefined {
      const list = listOf(newest(key))
      // Its records stay the same ones, and are known when they come back unchanged.
      if (list && !due.has(key)) kept.set(key, list)
      return list
    },

    /** What changed of all that is due, or nothing where a value is as it was. Values that can't be made are refused. */
    takeChanges(refused: Set<string>): Map<string, Change | undefined> {
      const changes = new Map<string, Change | undefined>()
      for (const [key, source] of due) {
        try {
          const value = resolve(source)
          due.set(key, value)
          taken.set(key, value)
          changes.set(key, changeOf(key, kept.get(key), value, starts.get(key)))
        } catch (error) {
          console.error(`${key} cannot be stored:`, error)
          refused.add(key)
        }
      }
      return changes
    },

    /** The value that was taken is in the database now. One that was set since stays due. */
    settle(key: string): void {
      const value = taken.get(key)
      kept.set(key, value)
      if (due.get(key) === value) due.delete(key)
    },

    /** For an empty database: all of it is due again. */
    setAll(): void {
      for (const [key, value] of kept) if (!due.has(key)) due.set(key, value)
      kept.clear()
    },

    /** Takes in what another window changed; what is newer here goes together with it. */
    join(change: Change): void {
      const { key } = change
      if (due.has(key)) due.set(key, join(newest(key), change))
      kept.set(key, join(kept.get(key), change))
    },

    /** Puts a change of this window on top of an older one that came late. What was set since is newer still. */
    joinAgain: (change: Change) => kept.set(change.key, join(kept.get(change.key), change)),
  }
}
