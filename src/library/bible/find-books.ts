import { normBibleSearchStr } from '../songs/search-songs'

const withoutBlanks = (key: string) => key.replaceAll(' ', '')

/** The names for which this holds with a query: as it was typed, or without its blanks. */
function matching(names: readonly string[], query: string, holds: (name: string, query: string) => boolean) {
  const key = normBibleSearchStr(query)
  const compact = withoutBlanks(key)
  return names.filter((name) => {
    const nameKey = normBibleSearchStr(name)
    return holds(nameKey, key) || holds(withoutBlanks(nameKey), compact)
  })
}

/** "San Juan", "1ª Corintios" and "II Timoteo" by the names that the books have here; what follows them stays. */
export const plainBookName = (text: string): string =>
  text
    .replace(/^s(?:an|\.)?\s+/i, '')
    .replace(/^([1-3])\s*(?:[ªº]|[rd]?a)\.?\s+/i, '$1 ')
    .replace(/^(i{1,3})\s+/i, ({ length }) => `${length - 1} `)

/** What Bibles print for books whose names begin otherwise, or like another one's. */
const abbreviations: Partial<Record<string, string>> = {
  gn: 'Génesis',
  lv: 'Levítico',
  nm: 'Números',
  dt: 'Deuteronomio',
  rt: 'Rut',
  cnt: 'Cantares',
  cantardeloscantares: 'Cantares',
  dn: 'Daniel',
  jl: 'Joel',
  mt: 'Mateo',
  mr: 'Marcos',
  mc: 'Marcos',
  lc: 'Lucas',
  jn: 'Juan',
  hch: 'Hechos',
  '1ts': '1 Tesalonicenses',
  '2ts': '2 Tesalonicenses',
  fil: 'Filipenses',
  flp: 'Filipenses',
  flm: 'Filemón',
  he: 'Hebreos',
  stg: 'Santiago',
  stgo: 'Santiago',
  '1jn': '1 Juan',
  '2jn': '2 Juan',
  '3jn': '3 Juan',
}

export const bookShortFor = (text: string): string | undefined => abbreviations[withoutBlanks(normBibleSearchStr(text))]

/** The books whose name begins with the text, else the one that it is short for. */
export function booksBeginningWith(names: readonly string[], query: string): readonly string[] {
  const beginning = matching(names, query, (name, wanted) => name.startsWith(wanted))
  if (beginning.length > 0) return beginning
  const meant = bookShortFor(query)
  return names.filter((name) => name === meant)
}

/** The books whose name begins with the text, else those that have it somewhere; all of them for an empty one. */
export function matchBooksAccentInsensitive(allBooks: readonly string[], queryStr: string): readonly string[] {
  if (!normBibleSearchStr(queryStr)) return allBooks
  const beginning = booksBeginningWith(allBooks, queryStr)
  return beginning.length > 0 ? beginning : matching(allBooks, queryStr, (name, wanted) => name.includes(wanted))
}
