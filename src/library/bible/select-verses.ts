import type { BibleVerseRow } from '#model/bible/bible-records'
import { byPlace, versesBetween } from './verse-table'

/** The "b" of "16b" is the second half of a verse. */
const PLACE = String.raw`(?:\d+[:.])?\d+(?:[a-d]\b)?`
const AND = String.raw`\s*(?:[,;]|\by\b)[\s,;]*`
const RUN = String.raw`${PLACE}(?:\s*(?:-|al?)\s*${PLACE})?`

/** "16", "1-4", "1 al 4", "16,18-20", "16 y 18" and, into the next chapter, "35-4:2"; also while somebody still types on. */
export const VERSES = String.raw`${RUN}(?:${AND}${RUN})*[\s,;:.-]*`

const verses = new RegExp(`^${VERSES}$`, 'i')

export const isSelection = (text: string): boolean => verses.test(text)

const beginningRun = new RegExp(String.raw`^\s*${RUN}`, 'i')

/** The verses that a text names from this chapter on, in their order. */
export function selectVerses(book: string, ch: number, text: string): BibleVerseRow[] {
  let chapter = ch
  const readPlace = (place: string) => {
    const [v = 0, named = chapter] = place
      .split(/[:.]/)
      .map((number) => Number.parseInt(number, 10))
      .reverse()
    chapter = named
    return { ch: chapter, v }
  }
  const selected = text.split(/[,;]|\by\b/i).flatMap((part) => {
    const [run = ''] = beginningRun.exec(part) ?? []
    const [first, last = first] = (run.match(new RegExp(PLACE, 'g')) ?? []).map(readPlace)
    return first && last ? versesBetween(book, first, last) : []
  })
  return [...new Set(selected)].sort(byPlace)
}
