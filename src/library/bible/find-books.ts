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

export const booksBeginningWith = (names: readonly string[], query: string): readonly string[] =>
  matching(names, query, (name, wanted) => name.startsWith(wanted))

/** The books whose name begins with the text, else those that have it somewhere; all of them for an empty one. */
export function matchBooksAccentInsensitive(allBooks: readonly string[], queryStr: string): readonly string[] {
  if (!normBibleSearchStr(queryStr)) return allBooks
  const beginning = booksBeginningWith(allBooks, queryStr)
  return beginning.length > 0 ? beginning : matching(allBooks, queryStr, (name, wanted) => name.includes(wanted))
}
