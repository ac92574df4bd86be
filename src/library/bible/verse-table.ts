import { BIBLE_BOOKS } from '#model/bible/bible-books'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { state } from '#state/state'

type Chapters = Map<number, BibleVerseRow[]>

/** What was worked out of the table is true until the next import, which replaces it whole. */
function ofTable<T>(workOut: (rows: readonly BibleVerseRow[]) => T): () => T {
  let latest: { rows: readonly BibleVerseRow[]; found: T } | undefined
  return () => {
    if (latest?.rows !== state.bibleDb) latest = { rows: state.bibleDb, found: workOut(state.bibleDb) }
    return latest.found
  }
}

type Place = Pick<BibleVerseRow, 'ch' | 'v'>

export const byPlace = (a: Place, b: Place): number => a.ch - b.ch || a.v - b.v

const isOwnBook = (name: string) => !BIBLE_BOOKS.includes(name)

const index = ofTable((rows) => {
  const books = new Map<string, Chapters>()
  for (const row of rows) {
    const chapters: Chapters = books.get(row.book) ?? new Map()
    const chapter = chapters.get(row.ch) ?? []
    chapter.push(row)
    chapters.set(row.ch, chapter)
    books.set(row.book, chapters)
  }
  for (const chapters of books.values()) for (const chapter of chapters.values()) chapter.sort(byPlace)
  const names = [...BIBLE_BOOKS.filter((name) => books.has(name)), ...[...books.keys()].filter(isOwnBook)]
  return { books, names }
})

/** The books that have verses: the canonical ones in their order, and others as they came. */
export const getOrderedBibleBooksInDb = (): readonly string[] => index().names

export const chaptersOf = (book: string): number[] => [...(index().books.get(book)?.keys() ?? [])].sort((a, b) => a - b)

/** A chapter's verses in their order. */
export const versesOf = (book: string, chapter: number): readonly BibleVerseRow[] =>
  index().books.get(book)?.get(chapter) ?? []

/** A book's verses from one place to another, whichever comes first. */
export function versesBetween(book: string, ...places: [Place, Place]): BibleVerseRow[] {
  const [first, last] = places.sort(byPlace) as [Place, Place]
  return chaptersOf(book)
    .flatMap((chapter) => versesOf(book, chapter))
    .filter((verse) => byPlace(first, verse) <= 0 && byPlace(verse, last) <= 0)
}

/** The verse as it stands in the table by now, for one that a playlist or the air has a copy of. */
export const findVerse = ({ book, ch, v }: BibleVerseRow): BibleVerseRow | undefined =>
  versesOf(book, ch).find((row) => row.v === v)

/** Below this number of verses the table is a sample, and the screens offer a whole Bible. */
const WHOLE = 500

export const isSampleBible = (): boolean => state.bibleDb.length < WHOLE

const versesPerVersion = ofTable((rows) => {
  const counts = new Map<string, number>()
  for (const { book, ch, v, ...texts } of rows)
    for (const code in texts) if (texts[code]) counts.set(code, (counts.get(code) ?? 0) + 1)
  return counts
})

/** Whether the table has more of this version than a sample. */
export const isVersionInstalledFull = (verCode: string): boolean => (versesPerVersion().get(verCode) ?? 0) >= WHOLE
