import { asText, isRecord, records } from '#model/basics/plain-data'
import { readSigns } from '#model/basics/signs'
import { BIBLE_BOOKS } from '#model/bible/bible-books'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { namesOfBooks, resolveCanonicalBookName } from './book-names'
import { placeNumber } from './place-number'

type Entry = Record<string, unknown>

const wordsIn = (text: unknown): string => readSigns(asText(text)).trim()

/** One entry may have texts in several versions, under their codes. */
function textsOf(entry: Entry, version: string, installed: readonly string[]): Record<string, string> {
  const own = installed.map((code) => [code, wordsIn(entry[code])]).filter(([, text]) => text)
  const text = wordsIn(entry.text || entry.texto)
  return Object.fromEntries(own.length > 0 || !text ? own : [[version, text]])
}

function bookOf({ bnumber, book_num, bookNumber, book, book_name, libro }: Entry): string {
  // Many files have the number of the book where others have its name.
  const isNumber = Number(book) > 0
  const name = (!isNumber && book) || book_name || libro || book
  return resolveCanonicalBookName(bnumber || book_num || bookNumber || (isNumber && book), name)
}

function versesOfList(list: Entry[], version: string, installed: readonly string[]): BibleVerseRow[] {
  const verses = list.map((entry) => ({
    book: bookOf(entry),
    ch: placeNumber(entry.ch || entry.chapter || entry.capitulo, 1),
    v: placeNumber(entry.v || entry.verse || entry.versiculo, 1),
    ...textsOf(entry, version, installed),
  }))
  return verses.some((verse) => Object.keys(verse).length > 3) ? verses : []
}

/**
 * The records of a list with their positions in it, from 1, and what stands for a list within it. Whatever else stands
 * there takes its place and no more.
 */
const placed = (list: unknown, ofList?: (inner: unknown[]) => Entry): [entry: Entry, position: number][] =>
  Array.isArray(list)
    ? list.flatMap((each, index) => {
        const entry = ofList && Array.isArray(each) ? ofList(each) : each
        return isRecord(entry) ? [[entry, index + 1]] : []
      })
    : []

function versesOfTree(books: unknown, version: string): BibleVerseRow[] {
  const entries: Entry[] = Array.isArray(books) ? books.map((book) => (isRecord(book) ? book : {})) : []
  // A Bible of 66 books has them in their order; short names mean another book here and there.
  const shortName = (entry: Entry) => entries.length !== BIBLE_BOOKS.length && entry.abbrev
  const names = namesOfBooks(
    entries.map((entry) => ({
      number: entry.bnumber,
      name: entry.name || entry.title || entry.book || shortName(entry),
    })),
  )
  return entries.flatMap(({ chapters }, bookIndex) =>
    placed(chapters, (verses) => ({ verses })).flatMap(([{ cnumber, chapter, verses }, chapterPosition]) => {
      const ch = placeNumber(cnumber || chapter, chapterPosition)
      const texts = Array.isArray(verses) ? verses.map((verse) => (isRecord(verse) ? verse : { text: verse })) : []
      return placed(texts).flatMap(([{ vnumber, verse, text }, position]) => {
        const words = wordsIn(text)
        const v = placeNumber(vnumber || verse, position)
        return words ? [{ book: names[bookIndex] ?? '', ch, v, [version]: words }] : []
      })
    }),
  )
}

/** The verses of a list of verses, or of books with their chapters. */
export function versesInJson(value: unknown, version: string, installed: readonly string[]): BibleVerseRow[] {
  const { verses, data, books }: Entry = isRecord(value) ? value : {}
  if (records<Entry>(value).some(({ chapters }) => Array.isArray(chapters))) return versesOfTree(value, version)
  const list = [value, verses, data].map((each) => records<Entry>(each)).find((each) => each.length > 0)
  return list ? versesOfList(list, version, installed) : versesOfTree(books, version)
}
