import { isRecord, records } from '#model/basics/plain-data'
import { readerLike } from '#model/basics/sound'
import { parseStored } from './parse-stored'

/** The stored values by key, as the store holds them. */
export interface Stored {
  text: (key: string) => string | undefined
  /** Its records are shared with the store: never write into them. */
  list: (key: string) => readonly unknown[] | undefined
}

/** The record of a key, or nothing when it is absent, can't be read or is none. */
export function readRecord<T extends object>(stored: Stored, key: string): T | undefined {
  const value = parseStored(stored.text(key))
  return isRecord(value) ? (value as T) : undefined
}

/** The value where it can stand in place of the first one, else the first one. Plain values that are absent stay absent. */
function inFormOf(value: unknown, first: unknown): unknown {
  if (Array.isArray(first)) {
    if (!Array.isArray(value)) return first
    return isRecord(first[0])
      ? records(value).map((entry) => inFormOf(entry, first[0]))
      : value.filter((entry) => typeof entry === typeof first[0])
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
  return value === undefined ? undefined : (readerLike(first)(value) ?? first)
}

/** The record of a key, or the first one when there is none. No list, record or text in it has another form than there. */
export const readRecordLike = <T extends object>(stored: Stored, key: string, first: T): T =>
  inFormOf(readRecord(stored, key), first) as T

export const readRecords = <T extends object>(stored: Stored, key: string): T[] | undefined => {
  const list = stored.list(key)
  return list && records<T>(list)
}

export const readTexts = (stored: Stored, key: string): string[] | undefined =>
  stored.list(key)?.filter((entry): entry is string => typeof entry === 'string')

/** A stored amount; 0 and what is no number count as absent. */
export function readNumber(stored: Stored, key: string): number | undefined {
  const number = Number(stored.text(key))
  return number > 0 && number < Infinity ? number : undefined
}
