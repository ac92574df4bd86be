import { BIBLE_BOOKS } from '#model/bible-books'
import { asText } from '#model/plain-data'
import { normBibleSearchStr } from '../songs/search-songs'

const plainNames = BIBLE_BOOKS.map(normBibleSearchStr)

/** The name of a book in the table: by its number from 1 to 66, else by its name or the beginning of it. */
export function resolveCanonicalBookName(bnumAttr: unknown, rawBookName: unknown): string {
  const byNumber = BIBLE_BOOKS[Number.parseInt(asText(bnumAttr), 10) - 1]
  if (byNumber) return byNumber
  const name = asText(rawBookName).trim()
  if (!name) return 'Salmos'
  const plain = normBibleSearchStr(name)
  const same = plainNames.indexOf(plain)
  const alike = plainNames.findIndex((known) => known.startsWith(plain) || plain.startsWith(known))
  return BIBLE_BOOKS[same >= 0 ? same : alike] ?? name
}
