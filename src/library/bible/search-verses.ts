import type { BibleVerseRow } from '#model/bible/bible-records'
import { on } from '#state/hub'
import { state } from '#state/state'
import { wordsKey } from '../songs/search-songs'
import { textIn } from './verse-text'

const MADE_AT_ONCE = 500

/** What each verse is searched by, as far as it is made, and what it was made of. */
let keys: { made: string[]; of: unknown[] } = { made: [], of: [] }

/** Goes on with the keys as long as there is time; answers whether all are there. */
function makeKeys(hasTime: () => boolean): boolean {
  const { bibleDb, activeBibleVersion, BIBLE_VERSIONS_LIST } = state
  const of = [bibleDb, activeBibleVersion, BIBLE_VERSIONS_LIST]
  if (of.some((each, index) => each !== keys.of[index])) keys = { made: [], of }
  const { made } = keys
  do {
    for (const row of bibleDb.slice(made.length, made.length + MADE_AT_ONCE))
      made.push(wordsKey(textIn(row, activeBibleVersion)))
  } while (made.length < bibleDb.length && hasTime())
  return made.length === bibleDb.length
}

/** For a whole Bible it takes 100 ms: too long for somebody who types. */
const makeKeysInTime = () =>
  requestIdleCallback((idle) => makeKeys(() => idle.timeRemaining() > 0) || makeKeysInTime(), { timeout: 500 })

on('bible', makeKeysInTime)

/** The verses with these words in the version in use, in the order of the table. */
export function searchVerses(phrase: string, most = 120): BibleVerseRow[] {
  makeKeys(() => true)
  const wanted = wordsKey(phrase)
  const found: BibleVerseRow[] = []
  for (const [index, key] of keys.made.entries()) {
    const row = state.bibleDb[index]
    if (row && key.includes(wanted)) found.push(row)
    if (found.length === most) break
  }
  return found
}
