import type { BibleVerseRow } from '#model/bible/bible-records'

const placeOf = ({ book, ch, v }: BibleVerseRow) => `${book} ${ch}:${v}`

/** The table with these verses: their texts take the place of older ones of the same version, all others stay. */
export function joinVerses(table: readonly BibleVerseRow[], verses: readonly BibleVerseRow[]): BibleVerseRow[] {
  const joined = new Map<string, BibleVerseRow>()
  for (const row of [...table, ...verses]) joined.set(placeOf(row), { ...joined.get(placeOf(row)), ...row })
  return [...joined.values()]
}
