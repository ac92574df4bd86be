import { BIBLE_BOOKS } from '#model/bible/bible-books'
import type { BibleVerseRow } from '#model/bible/bible-records'

/** Of each book in its order. */
const chapterCounts = [
  [50, 40, 27, 36, 34, 24, 21, 4, 31, 24, 22, 25, 29, 36, 10, 13, 10, 42, 150, 31, 12, 8, 66, 52, 5, 48, 12, 14, 3, 9],
  [
    1, 4, 7, 3, 3, 3, 2, 14, 4, 28, 16, 24, 21, 28, 16, 16, 13, 6, 6, 4, 4, 5, 3, 6, 4, 3, 1, 13, 5, 5, 3, 5, 1, 1, 1,
    22,
  ],
].flat()

/** Chapters whose length matters to somebody; all others have 26 verses. */
const verseCounts: Record<string, number> = { 'Juan 3': 36, 'Salmos 117': 2, 'Salmos 119': 176 }

const words =
  'y de la que el en los a su no por con las él para Jehová dijo hijos rey casa tierra Dios pueblo como hombre día Señor corazón también ciudad Israel delante después palabra oró vivirán camino espíritu luz gracia eternidad'.split(
    ' ',
  )

/** A text of about the length that verses have, always the same one for the same number. */
function textOf(number: number): string {
  let seed = number
  const picked = Array.from({ length: 18 + (number % 15) }, () => {
    seed = (seed * 48271 + 11) % 2147483647
    return words[seed % words.length]
  })
  return `${picked.join(' ')}.`
}

/** A whole Bible with the true number of chapters, and other words in each version. */
export function generatedBible(versions: readonly string[] = ['NTV']): BibleVerseRow[] {
  const rows: BibleVerseRow[] = []
  for (const [index, book] of BIBLE_BOOKS.entries()) {
    for (let ch = 1; ch <= (chapterCounts[index] ?? 0); ch++) {
      for (let v = 1; v <= (verseCounts[`${book} ${ch}`] ?? 26); v++) {
        const texts = versions.map((version, place) => [version, textOf(4 * rows.length + place + 1)])
        rows.push({ book, ch, v, ...Object.fromEntries(texts) })
      }
    }
  }
  return rows
}

/** One of its versions as a file of the online catalogue. */
export function bibleFile(rows: readonly BibleVerseRow[], version: string): string {
  let place = ''
  let xml = `<?xml version="1.0" encoding="utf-8"?>\n<bible translation="Spanish ${version}">\n<testament name="Old">`
  for (const { book, ch, v, [version]: text } of rows) {
    const [bookBefore, chapterBefore] = place.split('|')
    const isNewBook = book !== bookBefore
    if (place && (isNewBook || String(ch) !== chapterBefore)) xml += '</chapter>'
    if (place && isNewBook) xml += '</book>'
    if (isNewBook) xml += `<book number="${BIBLE_BOOKS.indexOf(book) + 1}">`
    if (isNewBook || String(ch) !== chapterBefore) xml += `<chapter number="${ch}">`
    xml += `\n<verse number="${v}">${text}</verse>`
    place = `${book}|${ch}`
  }
  return `${xml}</chapter></book></testament></bible>`
}
