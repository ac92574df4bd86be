import { normBibleSearchStr } from '../songs/search-songs'

const withoutBlanks = (key: string) => key.replaceAll(' ', '')

/** The names for which this holds with a query: as it was typed, or without its blanks. */
function matching(names: readonly string[], query: string, holds: (name: string, query: string) => boolean) {
  const key = normBibleSearchStr(plainBookName(query))
  if (!key) return []
  const compact = withoutBlanks(key)
  return names.filter((name) => {
    const nameKey = normBibleSearchStr(name)
    return holds(nameKey, key) || holds(withoutBlanks(nameKey), compact)
  })
}

const ordinals = ['primer', 'segund', 'tercer']

/** "Carta a los", "Libro del profeta", and "a los" behind a number. The letter of Jeremías is no part of his book. */
const kindOfBook =
  /^([1-3] )?(?:(?:el |la )?(?:libro|evangelio|(?:carta|ep[ií]stola)(?!.* jerem))\s+|(?<=\d ))(?:(?:universal|seg[uú]n|del?|al?|las?|los|el|ap[oó]stol|profeta|pablo|sa?n|s\.?(?=\s+\p{L}))(?:\s+|$))*/iu

/** "San Juan", "1ª Corintios", "Segunda carta a Timoteo" by the names that the books have here; what follows them stays. */
export const plainBookName = (text: string): string =>
  text
    .replace(/^san\s+(?=tiago)/i, 'san')
    .replace(/^s(?:(?:a?n)?\s+|\.\s*)/i, '')
    .replace(/^(primer|segund|tercer)[ao]?\s+/i, (_, word: string) => `${ordinals.indexOf(word.toLowerCase()) + 1} `)
    .replace(/^([1-3])(?:\s*(?:[ªº°]|[rd]?[ao]|er[ao]?)\.?\s+|\.?\s*(?=\p{L}))/iu, '$1 ')
    .replace(/^(i{1,3})\s+/i, ({ length }) => `${length - 1} `)
    .replace(kindOfBook, '$1')

/** Whether the name begins with words that a verse may begin with, too. */
export const isNamedInWords = (text: string): boolean => /^\p{L}{4}/u.test(text) && plainBookName(text) !== text

/** What Bibles print for books whose names begin otherwise, or like another one's. */
const abbreviations: Partial<Record<string, string>> = {
  gn: 'Génesis',
  lv: 'Levítico',
  nm: 'Números',
  dt: 'Deuteronomio',
  jc: 'Jueces',
  rt: 'Rut',
  '1sm': '1 Samuel',
  '2sm': '2 Samuel',
  jb: 'Job',
  sl: 'Salmos',
  slm: 'Salmos',
  ps: 'Salmos',
  prv: 'Proverbios',
  qo: 'Eclesiastés',
  ct: 'Cantares',
  cnt: 'Cantares',
  cantardeloscantares: 'Cantares',
  jr: 'Jeremías',
  lm: 'Lamentaciones',
  dn: 'Daniel',
  jl: 'Joel',
  ag: 'Hageo',
  ageo: 'Hageo',
  ml: 'Malaquías',
  mt: 'Mateo',
  mr: 'Marcos',
  mc: 'Marcos',
  mrc: 'Marcos',
  lc: 'Lucas',
  jn: 'Juan',
  hch: 'Hechos',
  rm: 'Romanos',
  cl: 'Colosenses',
  '1ts': '1 Tesalonicenses',
  '2ts': '2 Tesalonicenses',
  '1tm': '1 Timoteo',
  '2tm': '2 Timoteo',
  tt: 'Tito',
  fil: 'Filipenses',
  flp: 'Filipenses',
  flm: 'Filemón',
  he: 'Hebreos',
  hb: 'Hebreos',
  st: 'Santiago',
  stg: 'Santiago',
  stgo: 'Santiago',
  '1jn': '1 Juan',
  '2jn': '2 Juan',
  '3jn': '3 Juan',
  jds: 'Judas',
}

export const bookShortFor = (text: string): string | undefined =>
  abbreviations[withoutBlanks(normBibleSearchStr(plainBookName(text)))]

/** The books whose name begins with the text, else the one that it is short for. */
export function booksBeginningWith(names: readonly string[], query: string): readonly string[] {
  const beginning = matching(names, query, (name, wanted) => name.startsWith(wanted))
  if (beginning.length > 0) return beginning
  const meant = bookShortFor(query)
  return names.filter((name) => name === meant)
}

/** Whether two neighbouring letters have changed places: "slamos". */
function isSwapped(name: string, typed: string): boolean {
  const at = [...name].findIndex((letter, index) => letter !== typed[index])
  const swapped = name.slice(0, at) + name.charAt(at + 1) + name.charAt(at) + name.slice(at + 2)
  return at >= 0 && swapped === typed
}

/** The books that a reference may mean: their number can be missing, or two letters be in each other's place. */
export function booksNamed(names: readonly string[], query: string): readonly string[] {
  const beginning = booksBeginningWith(names, query)
  if (beginning.length > 0) return beginning
  const unnumbered = matching(names, query, (name, wanted) => name.replace(/^\d\s*/, '').startsWith(wanted))
  return unnumbered.length > 0 ? unnumbered : matching(names, query, isSwapped)
}

/** The books whose name begins with the text, else those that have it somewhere; all of them for an empty one. */
export function matchBooksAccentInsensitive(allBooks: readonly string[], queryStr: string): readonly string[] {
  if (!normBibleSearchStr(queryStr)) return allBooks
  const beginning = booksBeginningWith(allBooks, queryStr)
  return beginning.length > 0 ? beginning : matching(allBooks, queryStr, (name, wanted) => name.includes(wanted))
}
