import type { BibleVerseRow } from '#model/bible/bible-records'
import { versesOf } from './verse-table'

const follows = ({ book, ch, v }: BibleVerseRow, before: BibleVerseRow) =>
  ch === before.ch
    ? v === before.v + 1
    : ch === before.ch + 1 && v === 1 && versesOf(book, before.ch).at(-1)?.v === before.v

/** "Juan 3:16", "Juan 3:16-18" and "Juan 3:35-4:2" for verses that follow one another, "Juan 3:16,18" for others. */
export function referenceOf(verses: readonly BibleVerseRow[]): string {
  const isRun = verses.every((verse, index) => index === 0 || follows(verse, verses[index - 1] as BibleVerseRow))
  const named = isRun && verses.length > 1 ? ([verses[0], verses.at(-1)] as BibleVerseRow[]) : verses
  const places = named.map(({ ch, v }, index) => (ch === named[index - 1]?.ch ? v : `${ch}:${v}`))
  return `${verses[0]?.book} ${places.join(isRun ? '-' : ',')}`
}
