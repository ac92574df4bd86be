/*
 * Loads the Bible part of the state from made-up stored values and checks what stands in for
 * missing, damaged or older ones. Each case stores just the key it is about, so everything else
 * falls back to its default.
 */
import { expect, test } from 'vitest'
import { storing } from '#testing/storing'
import { loadBible } from './load-bible'

const load = (stored: Record<string, unknown>) => loadBible(storing(stored))

test('a fresh desk has verses to try, with a text in each of its versions', () => {
  // Neither value can be used, as one is broken JSON and the other no list, so verses and versions
  // both come from the samples.
  const { bibleDb, BIBLE_VERSIONS_LIST, ...rest } = load({ zolvavj_bible_v40: '[{', zolvavj_bible_versions_v47: '{}' })
  expect(bibleDb).toHaveLength(20)
  expect(BIBLE_VERSIONS_LIST).toEqual(['NTV', 'RVR60', 'NVI', 'LBLA', 'NBLA'])
  for (const row of bibleDb) for (const code of BIBLE_VERSIONS_LIST) expect(row[code]).toMatch(/\w/)
  expect(rest).toEqual({ activeBibleVersion: 'NTV', verseMaxCharsPerSlide: 100 })
})

test.each([
  [{ LBLA: 'l', NTV: 'n' }, 'l'],
  [{ NBLA: '', NTV: 'n', RVR60: 'r' }, 'n'],
  [{ RVR60: 'r' }, 'r'],
  [{ NBLA: 'own', LBLA: 'l' }, 'own'],
  [{}, ''],
])('a verse of an earlier version with the texts %j has "%s" as NBLA', (texts, text) => {
  const verse = { book: 'Rut', ch: 1, v: 1, ...texts }
  // An empty NBLA counts as missing; the first text found in LBLA, NTV and RVR60, in this order,
  // fills it.
  expect(load({ zolvavj_bible_v40: [verse] }).bibleDb).toEqual([{ ...verse, NBLA: text }])
})

test.each([
  ['120', 120],
  ['0', 100],
  ['x', 100],
  ['72.5', 72],
])('slides of "%s" characters hold %d', (stored, most) => {
  // For "0" and "x" the default of 100 stands, while 72.5 is cut down to 72, not rounded.
  expect(load({ zolvavj_verse_max_chars: stored }).verseMaxCharsPerSlide).toBe(most)
})

test.each([
  ['RVR60', 'RVR60'],
  ['removed', 'NTV'],
])('after a start the version last used is in use again: %s, %s', (lastUsed, inUse) => {
  expect(load({ zolvavj_bible_version_v1: lastUsed }).activeBibleVersion).toBe(inUse)
})
