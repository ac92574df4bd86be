import type { BibleVerseRow } from '#model/bible/bible-records'

const placeOf = ({ book, ch, v }: BibleVerseRow) => `${book} ${ch}:${v}`

/** The table with these verses: their texts take the place of older ones of the same version, all others stay. */
export function joinVerses(table: readonly BibleVerseRow[], verses: readonly BibleVerseRow[]): BibleVerseRow[] {
  const joined = new Map<string, BibleVerseRow>()
  for (const row of [...table, ...verses]) joined.set(placeOf(row), { ...joined.get(placeOf(row)), ...row })
  return [...joined.values()]
}

/** Whether these verses would take the place of other texts than those of the sample. */
export function replacesTexts(
  table: readonly BibleVerseRow[],
  verses: readonly BibleVerseRow[],
  sample: readonly BibleVerseRow[],
): boolean {
  const byPlace = (rows: readonly BibleVerseRow[]) => new Map(rows.map((row) => [placeOf(row), row]))
  const [present, tried] = [byPlace(table), byPlace(sample)]
  return verses.some((verse) => {
    const { book, ch, v, ...texts } = verse
    const before = present.get(placeOf(verse))
    return Object.entries(texts).some(
      ([code, text]) => before?.[code] && before[code] !== text && before[code] !== tried.get(placeOf(verse))?.[code],
    )
  })
}
