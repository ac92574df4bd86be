import { clamp } from './arithmetic'
import { asText, isRecord, mapChanged, type Plain, records } from './plain-data'

/** Brings a value from the store, a file or another window into its form, or answers what serves in its place. */
export type Reader<V> = (foreign: unknown) => V

/** How each field of a record is read. */
export type Form<T> = { readonly [Field in keyof T]-?: Reader<T[Field]> }

/** A stored number is as good as a text. */
export const text = (foreign: unknown): string | undefined =>
  typeof foreign === 'object' || foreign === undefined ? undefined : String(foreign)

/**
 * One of a few words. Drawings have a look of their own for one that they don't know, but each table of looks would
 * answer to "constructor".
 */
export const word = <W extends string>(foreign: unknown): W | undefined =>
  String(foreign) in Object.prototype ? undefined : (text(foreign) as W | undefined)

export const flag = (foreign: unknown): boolean | undefined =>
  typeof foreign === 'boolean' || typeof foreign === 'number' ? Boolean(foreign) : undefined

const names =
  'transparent|black|silver|gray|white|maroon|red|purple|fuchsia|green|lime|olive|yellow|navy|blue|teal|aqua|orange'
const colours = new RegExp(
  `^(#([\\da-f]{3,4}|[\\da-f]{6}|[\\da-f]{8})|(rgb|hsl)a?\\([\\d.,%/ ]{5,60}\\)|${names})$`,
  'i',
)

/** In a gradient any other text breaks off the whole drawing. */
export const colour = (foreign: unknown): string | undefined =>
  typeof foreign === 'string' && (foreign === '' || colours.test(foreign)) ? foreign : undefined

export const coloursIn = (foreign: unknown): string[] | undefined => {
  if (!Array.isArray(foreign)) return undefined
  const sound = foreign.filter((each) => each && colour(each))
  if (sound.length === foreign.length) return foreign
  return sound.length > 0 ? sound : undefined
}

/** A number within these bounds, also from a text. */
export const amount =
  (low = -1e15, high = 1e15): Reader<number | undefined> =>
  (foreign) => {
    const isNumber = typeof foreign === 'number' || (typeof foreign === 'string' && foreign.trim() !== '')
    const value = isNumber ? Number(foreign) : Number.NaN
    return Number.isFinite(value) ? clamp(value, low, high) : undefined
  }

export function texts(foreign: unknown): string[] | undefined {
  if (!Array.isArray(foreign)) return undefined
  return foreign.every((each) => typeof each === 'string') ? foreign : foreign.flatMap((each) => text(each) ?? [])
}

/** One of these words and no other: what is done depends on it. */
export const oneOf =
  <W extends string>(...words: readonly W[]): Reader<W | undefined> =>
  (foreign) =>
    words.find((each) => each === foreign)

/** For a field that every record has. */
export const needed =
  <V>(read: Reader<V | undefined>, otherwise: V): Reader<V> =>
  (foreign) =>
    read(foreign) ?? otherwise

/**
 * A record with each field in its form. One that can't be read is missing, and fields that are not known stay.
 * A sound record stays the same one.
 */
export function inForm<T extends object>(record: object, form: Form<T>): T {
  const before = record as Record<string, unknown>
  let sound = before
  for (const field in form) {
    const value = form[field](before[field])
    if (value === before[field]) continue
    if (sound === before) sound = { ...before }
    if (value === undefined) delete sound[field]
    else sound[field] = value
  }
  return sound as T
}

export const recordOf =
  <T extends object>(form: Form<T>): Reader<T | undefined> =>
  (foreign) =>
    isRecord(foreign) ? inForm(foreign, form) : undefined

/** The entries that can be read, in a list that stays the same one while all are sound. */
export const listOf =
  <E extends object>(read: Reader<E | undefined>): Reader<E[] | undefined> =>
  (foreign) => {
    if (!Array.isArray(foreign)) return undefined
    const sound = records(foreign).flatMap((entry) => read(entry) ?? [])
    return sound.length === foreign.length && sound.every((entry, index) => entry === foreign[index]) ? foreign : sound
  }

/**
 * The records with an id each. The first of equal ones keeps it: setlists and links name it. All windows that read the
 * same list come to the same ids.
 */
export function withOwnIds<E extends object>(list: E[], field = 'id'): E[] {
  const idOf = (entry: object) => asText((entry as Plain)[field])
  const taken = new Set(list.map(idOf))
  const known = new Set([''])
  const numbers = new Map<string, number>()
  return mapChanged(list, (entry) => {
    const id = idOf(entry)
    if (!known.has(id)) {
      known.add(id)
      return entry
    }
    const { title, name } = entry as Plain
    const base = id || asText(title ?? name).slice(0, 60)
    let number = numbers.get(base) ?? 2
    let own = base
    while (taken.has(own)) own = `${base}_${number++}`
    numbers.set(base, number)
    taken.add(own)
    return { ...entry, [field]: own }
  })
}

/** A list whose records are told apart by their ids. */
export const recordsOf =
  <E extends object>(read: Reader<E | undefined>, field?: string): Reader<E[] | undefined> =>
  (foreign) => {
    const list = listOf(read)(foreign)
    return list && withOwnIds(list, field)
  }

/** What a record holds by name: settings by clip, say. */
export const mapOf =
  <V>(read: Reader<V | undefined>): Reader<Record<string, V> | undefined> =>
  (foreign) => {
    if (!isRecord(foreign)) return undefined
    const sound = Object.entries(foreign).flatMap(([name, value]) => {
      const each = read(value)
      return each === undefined ? [] : [[name, each] as const]
    })
    const isSound = Object.entries(foreign).every(([, value], index) => sound[index]?.[1] === value)
    return isSound ? (foreign as Record<string, V>) : Object.fromEntries(sound)
  }

/** Reads fields as they are in an example: a text where a text stands, a number where a number stands. */
export const formLike = <T extends object>(example: T): Form<Partial<T>> =>
  Object.fromEntries(Object.entries(example).map(([field, value]) => [field, readerLike(value)])) as Form<Partial<T>>

/** Reads a value as a text, a number, a switch or a list, whichever the example is. */
export function readerLike(example: unknown): Reader<unknown> {
  if (typeof example === 'string') return example.startsWith('#') ? colour : /^[a-z_\d]+$/.test(example) ? word : text
  if (typeof example === 'number') return amount()
  if (typeof example === 'boolean') return flag
  if (Array.isArray(example)) return texts
  return (foreign) => (isRecord(foreign) ? foreign : undefined)
}
