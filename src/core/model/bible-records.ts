/** One verse: besides its place, one text for each version, under the version's code. */
export interface BibleVerseRow {
  book: string
  ch: number
  v: number
  [version: string]: string | number
}

/** Where the Bible browser stands. */
export interface BibleDrillState {
  book: string
  ch: number | null
  selectedVerses: BibleVerseRow[]
}
