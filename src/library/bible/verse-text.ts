import type { BibleVerseRow } from '#model/bible/bible-records'
import { DEFAULT_BIBLE_VERSIONS } from '#model/bible/sample-bible'
import { state } from '#state/state'
import { findVerse } from './verse-table'

/** The text in this version, else in the first one that has any. */
export function textIn(row: BibleVerseRow, version: string): string {
  const code = [version, ...state.BIBLE_VERSIONS_LIST, ...DEFAULT_BIBLE_VERSIONS].find((each) => row[each])
  return code ? String(row[code]) : ''
}

/** The same for a row that may be a copy: versions that were installed since it was made count, too. */
export const getVerseTextWithFallback = (vObj: BibleVerseRow | undefined, ver: string): string =>
  vObj ? textIn({ ...vObj, ...findVerse(vObj) }, ver) : ''
