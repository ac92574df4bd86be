/** The stored texts by key, as the store holds them. */
export type Stored = (key: string) => string | undefined

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The records in a list; whatever else stands there is left out. */
export const records = <T extends object>(value: unknown): T[] =>
  Array.isArray(value) ? value.filter((entry): entry is T => isRecord(entry)) : []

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

export const readRecords = <T extends object>(stored: Stored, key: string): T[] | undefined => {
  const list = readJson(stored, key, Array.isArray)
  return list && records<T>(list)
}

export const readTexts = (stored: Stored, key: string): string[] | undefined =>
  readJson(stored, key, Array.isArray)?.filter((entry): entry is string => typeof entry === 'string')

/** A stored number; 0 and what is no number count as absent. */
export const readNumber = (stored: Stored, key: string): number | undefined => Number(stored(key)) || undefined
