import type { BibleVerseRow } from '#model/bible/bible-records'
import { versesBetween, versesOf } from './verse-table'

/** The verses that a text like "16", "1-4", "1 al 4" or "3,5,7" names, in the order of the rows. */
export function parseVerseSelectionTokens(
  rawStr: string,
  availableVerses: readonly BibleVerseRow[],
): readonly BibleVerseRow[] {
  const text = rawStr.trim()
  const range = /^(\d+)\s*(?:-|al|a)\s*(\d+)$/i.exec(text)
  if (range) {
    const [low = 0, high = 0] = [Number(range[1]), Number(range[2])].sort((a, b) => a - b)
    return availableVerses.filter(({ v }) => v >= low && v <= high)
  }
  const numbers = /^\d+(?:\s*,\s*\d+)+$/.test(text) ? text.split(',').map(Number) : [Number.parseInt(text, 10)]
  return availableVerses.filter(({ v }) => numbers.includes(v))
}

/** "35-4:2" goes on into chapter 4. */
const acrossChapters = /^(\d+)\s*(?:-|al|a)\s*(\d+)[:.](\d+)$/i

export const isAcrossChapters = (text: string): boolean => acrossChapters.test(text)

/** The same for a chapter, from which the text may go on into a later one. */
export function selectVerses(book: string, ch: number, text: string): readonly BibleVerseRow[] {
  const [first = 0, lastChapter = 0, last = 0] = acrossChapters.exec(text)?.slice(1).map(Number) ?? []
  return lastChapter >= ch && lastChapter > 0
    ? versesBetween(book, { ch, v: first }, { ch: lastChapter, v: last })
    : parseVerseSelectionTokens(text, versesOf(book, ch))
}
