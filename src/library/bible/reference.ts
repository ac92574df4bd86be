/*
 * Writes a list of verses as a short reference, joining neighbours into runs. Whether a run goes
 * on into the next chapter is looked up in the current verse table, as the list doesn't tell which
 * verse ends a chapter.
 */
import type { BibleVerseRow } from '#model/bible/bible-records'
import { versesOf } from './verse-table'

const follows = ({ book, ch, v }: BibleVerseRow, before: BibleVerseRow) =>
  ch === before.ch
    ? v === before.v + 1
    : ch === before.ch + 1 && v === 1 && versesOf(book, before.ch).at(-1)?.v === before.v

/** "16,18-20" within the chapter that was named before, else "3:16,18-20" and "3:35-4:2". */
export function placesOf(verses: readonly BibleVerseRow[], named?: number): string {
  let chapter = named
  let places = ''
  for (const [index, verse] of verses.entries()) {
    const [before, next] = [verses[index - 1], verses[index + 1]]
    const goesOn = before !== undefined && follows(verse, before)
    // Within a run nothing is written until its last verse: 3:16, 3:18, 3:19 and 3:20 give
    // "3:16,18-20".
    if (goesOn && next && follows(next, verse)) continue
    const sign = goesOn ? '-' : before ? ',' : ''
    places += sign + (verse.ch === chapter ? '' : `${verse.ch}:`) + verse.v
    chapter = verse.ch
  }
  return places
}

export const referenceOf = (verses: readonly BibleVerseRow[]): string => `${verses[0]?.book} ${placesOf(verses)}`
