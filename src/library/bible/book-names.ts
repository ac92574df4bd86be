import { asText } from '#model/basics/plain-data'
import { BIBLE_BOOKS } from '#model/bible/bible-books'
import { normBibleSearchStr } from '../songs/search-songs'
import { bookShortFor, plainBookName } from './find-books'

const plainNames = BIBLE_BOOKS.map(normBibleSearchStr)

const bookOfNumber = (number: unknown) => BIBLE_BOOKS[Number.parseInt(asText(number), 10) - 1]

/** The book with this name ("1Samuel", "San Mateo"), also where more follows it, as in "Hechos de los Apóstoles". */
function bookCalled(rawName: unknown): string | undefined {
  const name = plainBookName(
    asText(rawName)
      .trim()
      .replace(/^([1-3])(?=\p{L})/u, '$1 '),
  )
  const plain = normBibleSearchStr(name)
  const at = plainNames.findIndex((known) => plain === known || plain.startsWith(`${known} `))
  return BIBLE_BOOKS[at] ?? bookShortFor(name)
}

/** The name of a book in the table: by its number from 1 to 66, else by its name or the beginning of it. */
export function resolveCanonicalBookName(bnumAttr: unknown, rawBookName: unknown): string {
  const book = bookOfNumber(bnumAttr) ?? bookCalled(rawBookName)
  if (book) return book
  const name = asText(rawBookName).trim()
  if (!name) return 'Salmos'
  const plain = normBibleSearchStr(name)
  const alike = plainNames.findIndex((known) => known.startsWith(plain) || plain.startsWith(known))
  return BIBLE_BOOKS[alike] ?? name
}

/**
 * The names of a file's books in their order. One without a number and with a foreign name is the book that stands at
 * its position, unless another one is that: a New Testament alone begins with Mateo. Catholic Bibles have more than 66.
 */
export function namesOfBooks(books: readonly { number: unknown; name: unknown }[]): string[] {
  const known = books.map(({ number, name }) => bookOfNumber(number) ?? bookCalled(name))
  return books.map(({ number, name }, index) => {
    const atPosition = BIBLE_BOOKS[index]
    const isFree = !number && atPosition && !known.includes(atPosition)
    const own = name ? resolveCanonicalBookName('', name) : `Libro ${number || index + 1}`
    return known[index] ?? (isFree ? atPosition : own)
  })
}
