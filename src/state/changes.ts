import { byName, hasIds, idOf, isSame, mergeLists, mergeTexts } from './merge'

/** A stored value: a list as it is, anything else as text. */
export type Value = string | readonly unknown[] | undefined

/** What a save changed. It is joined to whatever stands there by the time somebody reads it. */
export interface Change {
  key: string
  was: Value
  is: Value
}

export const textOf = (value: Value): string | undefined => (typeof value === 'object' ? JSON.stringify(value) : value)

export function listOf(value: Value): readonly unknown[] | undefined {
  if (typeof value !== 'string') return value
  try {
    const list: unknown = JSON.parse(value)
    return Array.isArray(list) ? list : undefined
  } catch {
    return undefined
  }
}

/** Of a list only the records that changed; the others are named where their order or number did. */
function changeOfList(was: readonly unknown[], is: readonly unknown[]): Omit<Change, 'key'> {
  if (!hasIds(was) || !hasIds(is)) return { was, is }
  const [before, after] = [byName(was), byName(is)]
  const names = [...before.keys()]
  const isInPlace = isSame(names, [...after.keys()]) && !names.some((name) => name.endsWith('+'))
  const changed = (entries: Map<string, unknown>) =>
    [...entries].flatMap(([name, entry]) => {
      if (!isSame(before.get(name), after.get(name))) return [entry]
      return isInPlace ? [] : [{ id: idOf(entry) }]
    })
  return { was: changed(before), is: changed(after) }
}

/** Records are replaced, never written into: of a list only those that are new are looked into. */
export function changeOf(key: string, was: Value, is: Value): Change | undefined {
  if (typeof is !== 'object') return textOf(was) === is ? undefined : { key, was: textOf(was), is }
  const list = listOf(was)
  if (!list) return { key, was: undefined, is }
  const change = changeOfList(list, is)
  return isSame(change.was, change.is) ? undefined : { key, ...change }
}

/** The value with the change in it. */
export function join(value: Value, { was, is }: Change): Value {
  return typeof is === 'object'
    ? mergeLists(listOf(was), listOf(value) ?? [], is)
    : mergeTexts(textOf(was), textOf(value), is)
}
