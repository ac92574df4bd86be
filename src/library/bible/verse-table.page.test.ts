/*
 * Checks the index of the table, the search and the count per version against small tables and a
 * generated Bible. Each test assigns a new array to `state.bibleDb`, because results are kept
 * until another array stands there; changing rows in place would go unnoticed. The search also
 * starts anew when the version in use or the list of versions is another.
 */
import { expect, test } from 'vitest'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { state } from '#state/state'
import { generatedBible } from '#testing/generated-bible'
import { searchVerses } from './search-verses'
import { chaptersOf, getOrderedBibleBooksInDb, isVersionInstalledFull, versesOf } from './verse-table'

const verse = (book: string, ch = 1, v = 1, texts = {}): BibleVerseRow => ({ book, ch, v, ...texts })
const numbers = (verses: readonly BibleVerseRow[]) => verses.map(({ v }) => v)

test('books, chapters and verses are in their order, wherever they stand in the table', () => {
  state.bibleDb = [verse('Juan', 10, 2), verse('Tobías'), verse('Juan', 9), verse('Génesis'), verse('Juan', 10, 1)]
  // "Tobías" is not among the canonical books, so it comes last although it stands before
  // "Génesis" in the table.
  expect(getOrderedBibleBooksInDb()).toEqual(['Génesis', 'Juan', 'Tobías'])
  expect(chaptersOf('Juan')).toEqual([9, 10])
  expect(numbers(versesOf('Juan', 10))).toEqual([1, 2])
  expect([chaptersOf('Rut'), versesOf('Juan', 1)]).toEqual([[], []])
})

test('a whole Bible has all its chapters, and a search keeps its order and its limit', () => {
  state.bibleDb = generatedBible()
  expect(getOrderedBibleBooksInDb()).toHaveLength(66)
  expect([chaptersOf('Salmos').length, chaptersOf('Judas').length]).toEqual([150, 1])
  expect(versesOf('Juan', 3)).toHaveLength(36)
  const found = searchVerses('JEHOVA')
  expect(found).toHaveLength(120)
  // Sorting the positions changes nothing if the verses were found in table order.
  expect(found.map((row) => state.bibleDb.indexOf(row))).toEqual(
    found.map((row) => state.bibleDb.indexOf(row)).sort((a, b) => a - b),
  )
})

test('a search reads the version in use, and other texts where that has none', () => {
  const rows = [verse('Rut', 1, 1, { NTV: 'Así  será.' }), verse('Rut', 1, 2, { NTV: 'No', TLA: 'Así será' })]
  Object.assign(state, { bibleDb: rows, BIBLE_VERSIONS_LIST: ['NTV', 'TLA'], activeBibleVersion: 'NTV' })
  // Case, accents and the double blank don't matter. The second verse has its own NTV text, so its
  // TLA text isn't searched.
  expect(numbers(searchVerses('asi sera'))).toEqual([1])
  state.activeBibleVersion = 'TLA'
  // The first verse has no TLA text and is found by its NTV one.
  expect(numbers(searchVerses('asi sera'))).toEqual([1, 2])
  expect(searchVerses('asi sera', 1)).toEqual([rows[0]])
})

test('a version is installed once it has more than a sample, wherever that begins', () => {
  // NTV has text in 499 verses, one too few, and TLA in the 500 from index 400 on. Empty texts
  // don't count.
  state.bibleDb = Array.from({ length: 900 }, (_, index) =>
    verse('Salmos', 1, index + 1, { NTV: index < 499 ? 'a' : '', TLA: index >= 400 ? 'a' : '' }),
  )
  expect(['NTV', 'TLA', 'DHH'].map(isVersionInstalledFull)).toEqual([false, true, false])
})
