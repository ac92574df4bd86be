import type { BibleVerseRow } from '#model/bible/bible-records'
import { DEFAULT_BIBLE_VERSIONS, isSampleText } from '#model/bible/sample-bible'
import { state } from '#state/state'
import { findVerse } from './verse-table'

/** This version, and then those that stand in for it. */
const inOrder = (version: string) => [version, ...state.BIBLE_VERSIONS_LIST, ...DEFAULT_BIBLE_VERSIONS]

/** The version whose words are read: this one, else the first that has the verse. A sample gives way to any of them. */
export function versionRead(row: BibleVerseRow, version: string): string {
  const codes = inOrder(version)
  return codes.find((code) => row[code] && !isSampleText(row[code])) ?? codes.find((code) => row[code]) ?? version
}

export const textIn = (row: BibleVerseRow, version: string): string => String(row[versionRead(row, version)] ?? '')

/** A row that may be a copy, with the versions that were installed since it was made. */
export const withNewTexts = (verse: BibleVerseRow): BibleVerseRow => ({ ...verse, ...findVerse(verse) })

/** Whether other versions have some of these, and this one has not. */
export const lacksVerses = (version: string, verses: readonly BibleVerseRow[]): boolean =>
  verses.some((verse) => versionRead(verse, version) !== version)

/** A passage is read in one version where any has all of it. */
export const versionOfPassage = (verses: readonly BibleVerseRow[], version: string): string =>
  inOrder(version).find((code) => !lacksVerses(code, verses)) ?? version
