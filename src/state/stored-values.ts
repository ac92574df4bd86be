import { type Bounds, withinBounds } from '#model/bounds'
import { isRecord, mapChanged, records } from '#model/plain-data'

/** A damaged record may hold a text or a depth that stops every window. */
const bounds: Bounds = { text: (text) => (text.startsWith('data:') ? text : text.slice(0, 200_000)) }

/** The stored values by key, as the store holds them. */
export interface Stored {
  text: (key: string) => string | undefined
  /** Its records are shared with the store: never write into them. */
  list: (key: string) => readonly unknown[] | undefined
}

/** The record of a key, or nothing when it is absent, can't be read or is none. */
export function readRecord<T extends object>(stored: Stored, key: string): T | undefined {
  try {
    const value: unknown = JSON.parse(stored.text(key) ?? 'null')
    return isRecord(value) ? (withinBounds(value, bounds) as T) : undefined
  } catch {
    return undefined
  }
}

/** The value where it can stand in place of the first one, else the first one. Plain values that are absent stay absent. */
function inFormOf(value: unknown, first: unknown): unknown {
  if (Array.isArray(first)) {
    if (!Array.isArray(value)) return first
    return isRecord(first[0]) ? records(value) : value.filter((entry) => typeof entry === typeof first[0])
  }
  if (isRecord(first)) {
    if (!isRecord(value)) return first
    const kept: Record<string, unknown> = { ...value }
    for (const [key, each] of Object.entries(first)) {
      const fitting = inFormOf(kept[key], each)
      if (fitting !== undefined) kept[key] = fitting
    }
    return kept
  }
  if (typeof value === 'object') return first
  return typeof first === 'string' && value !== undefined ? String(value) : value
}

/** The record of a key, or the first one when there is none. No list, record or text in it has another form than there. */
export const readRecordLike = <T extends object>(stored: Stored, key: string, first: T): T =>
  inFormOf(readRecord(stored, key), first) as T

/** Records are replaced, never written into: the thousands that were sound when another window changed one still are. */
const sound = new WeakSet<object>()

function soundEntry(entry: unknown): unknown {
  if (isRecord(entry) && sound.has(entry)) return entry
  const read = withinBounds(entry, bounds)
  if (isRecord(read)) sound.add(read)
  return read
}

export function readList(stored: Stored, key: string): readonly unknown[] | undefined {
  const list = stored.list(key)
  return list && mapChanged(list, soundEntry)
}

export const readRecords = <T extends object>(stored: Stored, key: string): T[] | undefined => {
  const list = readList(stored, key)
  return list && records<T>(list)
}

export const readTexts = (stored: Stored, key: string): string[] | undefined =>
  readList(stored, key)?.filter((entry): entry is string => typeof entry === 'string')

/** A stored amount; 0 and what is no number count as absent. */
export function readNumber(stored: Stored, key: string): number | undefined {
  const number = Number(stored.text(key))
  return number > 0 && number < Infinity ? number : undefined
}
