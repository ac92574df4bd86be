/*
 * Turns verses into a passage with slides, in the shape a song has on air. It settles the version
 * first, since label and text depend on it, and then cuts the joined text by the length set in the
 * state.
 */
import type { BibleVerseRow } from '#model/bible/bible-records'
import type { BiblePassage } from '#model/songs/worship-records'
import { state } from '#state/state'
import { passageId } from './kept-passage'
import { referenceOf } from './reference'
import { balanceChunkIntoLines, splitScriptureIntoSlideChunks } from './scripture-slides'
import { textIn, versionOfPassage, versionsRead, withNewTexts } from './verse-text'
import { versionInUse } from './versions'

/** One verse or several as a passage that goes on air like a song; nothing for an empty list. */
export function formatBiblePassageSlide(
  verseList: BibleVerseRow | readonly BibleVerseRow[],
  versionCode = 'NTV',
): BiblePassage | undefined {
  const verses = [verseList].flat() as BibleVerseRow[]
  const [first] = verses
  if (!first) return undefined
  // The default covers only a missing code; an empty one takes the version in use.
  const wanted = versionCode || versionInUse()
  const rows = verses.map(withNewTexts)
  const version = versionOfPassage(rows, wanted)
  const versions = versionsRead(rows, version)
  const label = `${referenceOf(verses)} (${versions})`
  // Several verses carry their numbers, as in "(16) … (17) …"; a single one does not.
  const text = rows.map((row) => (rows.length > 1 ? `(${row.v}) ` : '') + textIn(row, version)).join(' ')
  const parts = splitScriptureIntoSlideChunks(text, state.verseMaxCharsPerSlide)
  // The id has the version asked for, bibleVersion the one found. idsOfShown matches both.
  return {
    id: passageId(verses, wanted),
    title: label,
    author: label,
    verseObjects: verses,
    bibleVersion: version,
    slides: parts.map((part, index) => {
      const place = `${index + 1}/${parts.length}`
      const isWhole = parts.length === 1
      return {
        tag: isWhole ? versions : `${versions} · ${place}`,
        verseRef: isWhole ? label : `${label} (${place})`,
        text: balanceChunkIntoLines(part),
        isBlank: false,
        metaTags: {},
      }
    }),
  }
}
