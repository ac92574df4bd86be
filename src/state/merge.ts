type JsonRecord = Record<string, unknown>

const isObject = (value: unknown): value is JsonRecord => typeof value === 'object' && value !== null

/** A field without a value is as good as none: it is stored as none. */
export function isSame(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (!isObject(a) || !isObject(b) || Array.isArray(a) !== Array.isArray(b)) return false
  const isIn = (key: string) => key in a || b[key] === undefined
  return Object.keys(a).every((key) => isSame(a[key], b[key])) && Object.keys(b).every(isIn)
}

export const idOf = (entry: unknown) => (isObject(entry) ? (entry.id ?? entry.uid) : undefined)

export const hasIds = (list: unknown): list is readonly unknown[] =>
  Array.isArray(list) && list.every((entry) => idOf(entry) !== undefined)

/** The entries by what tells them apart; one that comes twice is there twice. */
export function byName(list: readonly unknown[]): Map<string, unknown> {
  const entries = new Map<string, unknown>()
  for (const entry of list) {
    let name = JSON.stringify(idOf(entry) ?? entry)
    while (entries.has(name)) name += '+'
    entries.set(name, entry)
  }
  return entries
}

/**
 * The first names in their order, and each that only the second ones have behind its neighbour there. What both have
 * new in the same place stands in the order of its names: two windows that join each other's changes get the same list.
 */
function inOneOrder(first: string[], second: string[]): string[] {
  const [known, isShared] = [new Set(first), new Set(second)]
  const added = new Map<string, string[]>()
  let neighbour = ''
  for (const name of second) {
    if (known.has(name)) neighbour = name
    else added.set(neighbour, [...(added.get(neighbour) ?? []), name])
  }
  const placed = new Map(
    [...added].map(([before, names]) => {
      const start = first.indexOf(before) + 1
      let end = start
      while (end < first.length && !isShared.has(first[end] as string)) end++
      const isLater = end > start && (first[start] as string) < (names[0] as string)
      return [isLater ? first[end - 1] : before, names]
    }),
  )
  return ['', ...first].flatMap((name) => [name, ...(placed.get(name) ?? [])]).slice(1)
}

export function mergeLists(base: unknown, theirs: readonly unknown[], ours: readonly unknown[]): unknown[] {
  const [was, their, our] = [byName(Array.isArray(base) ? base : []), byName(theirs), byName(ours)]
  const [theirNames, ourNames] = [[...their.keys()], [...our.keys()]]
  const areSorted = !isSame(
    ourNames.filter((name) => was.has(name)),
    [...was.keys()].filter((name) => our.has(name)),
  )
  return (areSorted ? inOneOrder(ourNames, theirNames) : inOneOrder(theirNames, ourNames))
    .map((name) => merge(was.get(name), their.get(name), our.get(name)))
    .filter((entry) => entry !== undefined)
}

/** The one stretch of a list or text in which it differs from the one before: what it took there, and what stands there now. */
export function changedStretch<T>(before: readonly T[], after: readonly T[]) {
  const shorter = Math.min(before.length, after.length)
  let from = 0
  while (from < shorter && isSame(before[from], after[from])) from++
  let behind = 0
  while (behind < shorter - from && isSame(before.at(-1 - behind), after.at(-1 - behind))) behind++
  return { from, to: before.length - behind, now: after.slice(from, after.length - behind) }
}

/** For what has nothing but its place, such as the slides of a song: changes in different places go together, else ours stands. */
export function mergePlaces<T>(base: readonly T[], theirs: readonly T[], ours: readonly T[]): readonly T[] {
  const [their, our] = [changedStretch(base, theirs), changedStretch(base, ours)]
  const [first, last] = their.to <= our.from ? [their, our] : [our, their]
  // What is new beside a change may be part of it: a change can be joined twice.
  const isInsertion = first.from === first.to || last.from === last.to
  if (isInsertion ? first.to >= last.from : first.to > last.from) return ours
  return [
    ...base.slice(0, first.from),
    ...first.now,
    ...base.slice(first.to, last.from),
    ...last.now,
    ...base.slice(last.to),
  ]
}

const areRecords = (list: unknown): list is readonly JsonRecord[] =>
  Array.isArray(list) && list.every((entry) => isObject(entry) && !Array.isArray(entry))

/** Where both changed the same value, ours stands; what one deleted and the other changed stays. */
function merge(base: unknown, theirs: unknown, ours: unknown): unknown {
  if (isSame(ours, base)) return theirs
  if (isSame(theirs, base)) return ours
  if (hasIds(theirs) && hasIds(ours)) return mergeLists(base, theirs, ours)
  if (areRecords(base) && areRecords(theirs) && areRecords(ours)) return mergePlaces(base, theirs, ours)
  if (!isObject(theirs) || !isObject(ours) || Array.isArray(theirs) || Array.isArray(ours)) return ours ?? theirs
  const was = isObject(base) ? base : {}
  const fields = Object.keys({ ...ours, ...theirs })
  return Object.fromEntries(fields.map((field) => [field, merge(was[field], theirs[field], ours[field])]))
}

/** One record of what two windows changed of it: `ours` and its `base` may have only some of its fields. */
export const mergeRecords = (base: object, theirs: object, ours: object): unknown => merge(base, theirs, ours)

/** One text of what two windows made of the same stored text without knowing of each other. */
export function mergeTexts(base?: string, theirs?: string, ours?: string): string | undefined {
  if (ours === base) return theirs
  if (theirs === base || theirs === ours || theirs === undefined || ours === undefined) return ours
  try {
    const [was, their, our] = [base ?? 'null', theirs, ours].map((text) => JSON.parse(text))
    const areLists = Array.isArray(their) && Array.isArray(our)
    const merged = areLists ? mergeLists(was, their, our) : merge(was, their, our)
    return isObject(merged) ? JSON.stringify(merged) : ours
  } catch {
    return ours
  }
}
