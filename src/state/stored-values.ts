/** The stored texts by key, as the store holds them. */
export type Stored = (key: string) => string | undefined

export const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The records in a list; whatever else stands there is left out. */
export const records = <T extends object>(value: unknown): T[] =>
  Array.isArray(value) ? value.filter((entry): entry is T => isRecord(entry)) : []

/** For names and the like: a stored number is as good as a text, and nothing is an empty one. */
export const asText = (value: unknown): string => (typeof value === 'object' ? '' : String(value ?? ''))

/** The value of a key, or nothing when it is absent, can't be read or has another shape. */
export function readJson<T>(stored: Stored, key: string, hasShape: (value: unknown) => value is T): T | undefined {
  try {
    const value: unknown = JSON.parse(stored(key) ?? 'null')
    return hasShape(value) ? value : undefined
  } catch {
    return undefined
  }
}

export const readRecord = <T extends object>(stored: Stored, key: string): T | undefined =>
  readJson(stored, key, isRecord) as T | undefined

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

export const readRecords = <T extends object>(stored: Stored, key: string): T[] | undefined => {
  const list = readJson(stored, key, Array.isArray)
  return list && records<T>(list)
}

export const readTexts = (stored: Stored, key: string): string[] | undefined =>
  readJson(stored, key, Array.isArray)?.filter((entry): entry is string => typeof entry === 'string')

/** A stored amount; 0 and what is no number count as absent. */
export function readNumber(stored: Stored, key: string): number | undefined {
  const number = Number(stored(key))
  return number > 0 && number < Infinity ? number : undefined
}
