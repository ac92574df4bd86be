/** What comes from a file, a stored text or another window may have any form. */
export type Plain = Record<string, unknown>

export const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** What is no record counts as an empty one. */
export const asRecord = (value: unknown): Plain => (isRecord(value) ? value : {})

/** The records in a list; whatever else stands there is left out. */
export const records = <T extends object>(value: unknown): T[] =>
  Array.isArray(value) ? value.filter((entry): entry is T => isRecord(entry)) : []

/** For names and the like: a stored number is as good as a text, and nothing is an empty one. */
export const asText = (value: unknown): string => (typeof value === 'object' ? '' : String(value ?? ''))

/** The record with these fields, without those that have no value; itself when they are as they were. */
export function withFields<T extends object>(record: T, fields: Partial<T>): T {
  const before = record as Plain
  if (Object.entries(fields).every(([name, value]) => before[name] === value)) return record
  return Object.fromEntries(Object.entries({ ...record, ...fields }).filter(([, value]) => value !== undefined)) as T
}

/** The list with each entry as it is answered; itself when all are as they were. */
export function mapChanged<T>(list: readonly T[], answer: (entry: T, index: number) => T): T[] {
  const mapped = list.map(answer)
  return mapped.every((entry, index) => entry === list[index]) ? (list as T[]) : mapped
}
