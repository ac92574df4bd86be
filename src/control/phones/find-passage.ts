import { matchBooksAccentInsensitive } from '#library/bible/find-books'
import { searchVerses } from '#library/bible/search-verses'
import { selectVerses } from '#library/bible/select-verses'
import { getOrderedBibleBooksInDb, versesOf } from '#library/bible/verse-table'
import { wordsKey } from '#library/songs/search-songs'
import type { BibleVerseRow } from '#model/bible/bible-records'

/** "Juan 3 16", "1 Corintios 13", "Salmos 23:1-4", "Juan 3:35-4:2" */
const reference = /^([1-3]?\s*[a-záéíóúüñ]+)\s+(\d+)(?:[:.\s]+(\d+(?:\s*-\s*\d+(?:[:.]\d+)?)?))?$/i

/** The verses that somebody has typed, by their place or else by their words. */
export function findPassage(typed: string): readonly BibleVerseRow[] {
  const [isPlace, name = '', chapter, verses] = reference.exec(typed.trim()) ?? []
  // Of signs alone nothing is left to search by.
  if (!isPlace) return wordsKey(typed) ? searchVerses(typed, 1) : []
  const [book = ''] = matchBooksAccentInsensitive(getOrderedBibleBooksInDb(), name)
  const ch = Number(chapter) || 1
  return verses ? selectVerses(book, ch, verses) : versesOf(book, ch).slice(0, 1)
}
