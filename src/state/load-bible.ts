import type { BibleVerseRow } from '#model/bible/bible-records'
import { readVerses } from '#model/bible/read-verses'
import { DEFAULT_BIBLE_VERSES, DEFAULT_BIBLE_VERSIONS } from '#model/bible/sample-bible'
import { stateFields } from '#model/desk/state-fields'
import { readNumber, readTexts, type Stored } from './stored-values'

/** Where a table stands that is small enough; a whole Bible has homes of its own. */
export const SMALL_BIBLE_KEY = 'zolvavj_bible_v40'

/** Earlier versions came without NBLA. */
const withNbla = (row: BibleVerseRow): BibleVerseRow =>
  row.NBLA ? row : { ...row, NBLA: row.LBLA || row.NTV || row.RVR60 || '' }

/** The Bible as far as it is known at once: the whole one is read while the console starts. */
export const loadBible = (stored: Stored) => {
  const versions = readTexts(stored, stateFields.BIBLE_VERSIONS_LIST.key) ?? [...DEFAULT_BIBLE_VERSIONS]
  const lastUsed = stored.text(stateFields.activeBibleVersion.key) ?? ''
  return {
    /** One row for each verse, with its text in every version. */
    bibleDb: (readVerses(stored.list(SMALL_BIBLE_KEY)) ?? DEFAULT_BIBLE_VERSES).map(withNbla),
    /** The installed versions in the order of their buttons. */
    BIBLE_VERSIONS_LIST: versions,
    activeBibleVersion: versions.includes(lastUsed) ? lastUsed : 'NTV',
    /** How many characters of a passage stand on one slide. */
    verseMaxCharsPerSlide: Math.trunc(readNumber(stored, stateFields.verseMaxCharsPerSlide.key) ?? 100),
  }
}
