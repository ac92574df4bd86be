import type { BibleVerseRow } from '#model/bible-records'
import { state } from '#state/state'
import { normBibleSearchStr } from '../songs/search-songs'
import { textIn } from './verse-text'

/** The verses with these words in the version in use, in the order of the table. */
export function searchVerses(phrase: string, most = 120): BibleVerseRow[] {
  const wanted = normBibleSearchStr(phrase)
  const found: BibleVerseRow[] = []
  for (const row of state.bibleDb) {
    if (found.length === most) break
    if (normBibleSearchStr(textIn(row, state.activeBibleVersion)).includes(wanted)) found.push(row)
  }
  return found
}
