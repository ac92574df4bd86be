import type { BibleVerseRow } from '#model/bible/bible-records'
import type { BiblePassage } from '#model/songs/worship-records'
import { state } from '#state/state'
import { balanceChunkIntoLines, splitScriptureIntoSlideChunks } from './scripture-slides'
import { getVerseTextWithFallback } from './verse-text'
import { versionInUse } from './versions'

/** "16", "16-18" for verses that follow one another, "16,18" for others. */
function verseNumbers(verses: readonly BibleVerseRow[]): string {
  const numbers = verses.map(({ v }) => v)
  const isRun = numbers.every((v, index) => index === 0 || v === (numbers[index - 1] ?? 0) + 1)
  return isRun && numbers.length > 1 ? `${numbers[0]}-${numbers.at(-1)}` : numbers.join()
}

/** One verse or several as a passage that goes on air like a song; nothing for an empty list. */
export function formatBiblePassageSlide(
  verseList: BibleVerseRow | readonly BibleVerseRow[],
  versionCode = 'NTV',
): BiblePassage | undefined {
  const verses = [verseList].flat() as BibleVerseRow[]
  const [first] = verses
  if (!first) return undefined
  const version = versionCode || versionInUse()
  const label = `${first.book} ${first.ch}:${verseNumbers(verses)} (${version})`
  const text = verses
    .map((verse) => (verses.length > 1 ? `(${verse.v}) ` : '') + getVerseTextWithFallback(verse, version))
    .join(' ')
  const parts = splitScriptureIntoSlideChunks(text, state.verseMaxCharsPerSlide)
  return {
    id: `verse_${label}`,
    title: label,
    author: label,
    verseObjects: verses,
    bibleVersion: version,
    slides: parts.map((part, index) => {
      const place = `${index + 1}/${parts.length}`
      const isWhole = parts.length === 1
      return {
        tag: isWhole ? version : `${version} · ${place}`,
        verseRef: isWhole ? label : `${label} (${place})`,
        text: balanceChunkIntoLines(part),
        isBlank: false,
        metaTags: {},
      }
    }),
  }
}
