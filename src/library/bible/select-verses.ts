import type { BibleVerseRow } from '#model/bible/bible-records'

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
