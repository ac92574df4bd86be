import { formerKeys } from '#model/desk/state-fields'
import { type Change, join, textOf, type Value } from './changes'
import { connect } from './connection'

type Waiting = [place: string, change: Change][]

/** All that the desk stores stands here. */
export const STORE = 'zolvavj_store'

/** Where a change is kept until it is written into its text. */
export const placeOf = (round: string, { key }: Change): string => `${round} ${key}`

const copies = new Set(formerKeys.values())

/**
 * One text for each key. A library with pictures has many megabytes, and most saves change little of it: a change
 * is kept by itself at once and written into its text when there is time.
 */
export function openDatabase(name: string, whenClosed?: () => void) {
  const texts = connect<string>(name)
  const changes = connect<Change>(`${name}_changes`, whenClosed)
  /** What closing windows leave. Behind a write that is under way, theirs would be lost with them. */
  const last = connect<Change>(`${name}_last`)

  /** In the order in which they were made; what a window left takes the place of what was under way. */
  async function readChanges(): Promise<Waiting> {
    const found = new Map<string, Change>()
    for (const [place, change] of [...(await changes.readAll()), ...(await last.readAll())]) {
      if (change) found.set(String(place), change)
    }
    return [...found].sort(([a], [b]) => (a < b ? -1 : 1))
  }

  /** The text of a key; where there is none or it is damaged, the copy that earlier versions read. */
  async function readText(key: string): Promise<string | undefined> {
    const copy = formerKeys.get(key)
    const text = await texts.read(key).catch((error) => (copy ? undefined : Promise.reject(error)))
    return text === undefined && copy ? texts.read(copy) : text
  }

  /** All values by key, and the places of the latest changes in them. One that is damaged is there without a value. */
  async function read(): Promise<{ values: Map<string, Value>; places: ReadonlySet<string> }> {
    // Changes first: one that gets into its text meanwhile may be joined to it again.
    const waiting = await readChanges()
    const stored = await texts.readAll((key) => !copies.has(String(key)))
    const values = new Map<string, Value>(stored.map(([key, text]) => [String(key), text]))
    for (const key of formerKeys.keys()) {
      const text = values.get(key) ?? (await readText(key).catch(() => undefined))
      if (text !== undefined) values.set(key, text)
    }
    for (const [, change] of waiting) {
      const value = join(values.get(change.key), change)
      if (value === undefined && change.is === undefined) values.delete(change.key)
      else values.set(change.key, value)
    }
    return { values, places: new Set(waiting.map(([place]) => place)) }
  }

  /** All texts as they are now, also those that earlier versions read. */
  async function readTexts(): Promise<Map<string, string | undefined>> {
    const { values } = await read()
    const newest = new Map([...values].map(([key, value]) => [key, textOf(value)]))
    for (const [key, copy] of formerKeys) if (newest.has(key)) newest.set(copy, newest.get(key))
    return newest
  }

  async function writeText(key: string, waiting: Waiting): Promise<void> {
    const text = await readText(key).catch((error) => {
      // A damaged text can be replaced, but nothing can be joined to it.
      if (waiting[0]?.[1].was !== undefined) throw error
      return undefined
    })
    const value = textOf(waiting.reduce<Value>((joined, [, change]) => join(joined, change), text))
    await texts.put([key, formerKeys.get(key) ?? []].flat().map((each) => [each, value]))
    for (const written of [changes, last]) await written.put(waiting.map(([place]) => [place, undefined]))
  }

  return {
    read,
    readTexts,

    /**
     * Puts the texts that `choose` makes of those that are there, and takes away what has none. What can't be written
     * whole leaves everything as it was.
     */
    replaceTexts: (
      choose: (before: ReadonlyMap<string, string | undefined>) => Promise<ReadonlyMap<string, string | undefined>>,
    ): Promise<void> =>
      navigator.locks.request(name, async () => {
        const waiting = await readChanges()
        const before = await readTexts()
        const chosen = await choose(before)
        await texts.put(chosen).catch(async (error) => {
          // A full disk may have cost the whole database.
          if (await texts.wasReplaced()) await texts.put(before)
          throw error
        })
        // They are older than what stands there now.
        const old = waiting.filter(([, { key }]) => chosen.has(key)).map(([place]) => [place, undefined] as const)
        for (const written of [changes, last]) await written.put(old)
      }),

    /** Whether an empty database has taken the place of the one that was read or written last. */
    wasReplaced(): Promise<boolean> {
      // The other one goes with it, and a window that closes has no time to open it again.
      last.wasReplaced().catch(() => {})
      return changes.wasReplaced()
    },

    /** Answers the keys that were refused: when all changes together are, each has a try of its own. */
    async keep(round: string, waiting: readonly Change[]): Promise<Set<string>> {
      const refused = new Set<string>()
      const placed = waiting.map((change) => [placeOf(round, change), change] as const)
      if (placed.length > 0) {
        await changes.put(placed).catch(async () => {
          for (const each of placed) await changes.put([each]).catch(() => refused.add(each[1].key))
        })
      }
      return refused
    },

    /** For a window that closes. Its changes take the place of those that it keeps in the same round. */
    keepLast: (round: string, waiting: readonly Change[]): Promise<void> =>
      last.put(waiting.map((change) => [placeOf(round, change), change])),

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
