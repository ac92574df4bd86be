import type { BibleVerseRow } from '#model/bible/bible-records'
import { DEFAULT_BIBLE_VERSIONS, isSampleText } from '#model/bible/sample-bible'
import { state } from '#state/state'
import { placesOf } from './reference'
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

const isIn = (version: string) => (verse: BibleVerseRow) => versionRead(verse, version) === version

/** Whether a passage can't be read in this version, not even without some of its verses. */
export const lacksPassage = (version: string, verses: readonly BibleVerseRow[]): boolean => !verses.some(isIn(version))

/** A passage is read in this version if it has any of it, else in one that has all, or at least some. */
export function versionOfPassage(verses: readonly BibleVerseRow[], version: string): string {
  if (!lacksPassage(version, verses)) return version
  const others = inOrder(version)
  return (
    others.find((code) => verses.every(isIn(code))) ?? others.find((code) => !lacksPassage(code, verses)) ?? version
  )
}

/** "NVI", and "NVI, v. 4 RVR60" where another version fills in for a verse. */
export function versionsRead(verses: readonly BibleVerseRow[], version: string): string {
  const codeOf = (verse: BibleVerseRow) => versionRead(verse, version)
  const others = [...new Set(verses.map(codeOf))].filter((code) => code !== version)
  const placesIn = (code: string) =>
    placesOf(
      verses.filter((verse) => codeOf(verse) === code),
      verses[0]?.ch,
    )
  return [version, ...others.map((code) => `v. ${placesIn(code)} ${code}`)].join(', ')
}
