import { byName, hasIds, idOf, isSame, mergeLists, mergeTexts } from './merge'
import { parseStored } from './parse-stored'

/** A stored value: a list as it is, anything else as text. */
export type Value = string | readonly unknown[] | undefined

/** What a save changed. It is joined to whatever stands there by the time somebody reads it. */
export interface Change {
  key: string
  was: Value
  is: Value
  /** Nothing was stored yet: `was` is what every window begins with, and both are whole. */
  isFirst?: true
}

export const textOf = (value: Value): string | undefined => (typeof value === 'object' ? JSON.stringify(value) : value)

export function listOf(value: Value): readonly unknown[] | undefined {
  const list = typeof value === 'string' ? parseStored(value) : value
  return Array.isArray(list) ? list : undefined
}

function isPlain(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return typeof value !== 'function'
  const form = Object.getPrototypeOf(value)
  return (form === Object.prototype || form === Array.prototype) && Object.values(value).every(isPlain)
}

/** A player, say, that somebody left in a record can't be stored; the rest of the record can. */
const toPlain = <T>(value: T): T => (isPlain(value) ? value : JSON.parse(JSON.stringify(value)))

/** Whether both lists have the same records in the same order, each of them once. */
function areInPlace(was: readonly unknown[], is: readonly unknown[]): boolean {
  if (was.length !== is.length) return false
  return was.every((record, at) => idOf(record) === idOf(is[at])) && new Set(was.map(idOf)).size === was.length
}

/** The records that changed. The others are only named, and only where order or number did, too. */
function changedRecords(was: readonly unknown[], is: readonly unknown[]): Pick<Change, 'was' | 'is'> {
  if (!hasIds(was) || !hasIds(is)) return { was, is }
  if (areInPlace(was, is)) {
    const isChanged = (_: unknown, at: number) => !isSame(was[at], is[at])
    return { was: was.filter(isChanged), is: is.filter(isChanged) }
  }
  const [before, after] = [byName(was), byName(is)]
  const changed = (records: Map<string, unknown>) =>
    [...records].map(([name, record]) => (isSame(before.get(name), after.get(name)) ? { id: idOf(record) } : record))
  return { was: changed(before), is: changed(after) }
}

/**
 * Records are replaced, never written into: of a long list only the new ones are looked into.
 * `start` is what windows begin with while nothing is stored.
 */
export function changeOf(key: string, was: Value, is: Value, start?: Value): Change | undefined {
  if (was === undefined && is !== undefined && start !== undefined) {
    return { key, ...toPlain({ was: start, is }), isFirst: true }
  }
  if (typeof is !== 'object') return textOf(was) === is ? undefined : { key, was: textOf(was), is }
  const list = listOf(was)
  if (!list) return { key, was: undefined, is: toPlain(is) }
  const change = toPlain(changedRecords(list, is))
  return isSame(change.was, change.is) ? undefined : { key, ...change }
}

/** The value with the change in it. */
export function join(value: Value, { was, is, isFirst }: Change): Value {
  if (isFirst && value === undefined) return is
  if (is === was) return value
  return typeof is === 'object'
    ? mergeLists(listOf(was), listOf(value) ?? [], is)
    : mergeTexts(textOf(was), textOf(value), is)
}
