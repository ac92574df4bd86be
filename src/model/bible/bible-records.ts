/** One verse: besides its place, one text for each version, under the version's code. */
export interface BibleVerseRow {
  book: string
  ch: number
  v: number
  [version: string]: string | number
}

/** A whole Bible as its homes have it. */
export interface BibleDisk {
  versions: string[]
  verses: BibleVerseRow[]
}

/** Where the Bible browser stands; chapter 0 while none is open. */
export interface BibleDrillState {
  book: string
  ch: number
  selectedVerses: BibleVerseRow[]
  /** What was typed to come here, in the pieces that the field was emptied of. */
  typed?: readonly string[]
}
