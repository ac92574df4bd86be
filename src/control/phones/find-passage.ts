import { matchBooksAccentInsensitive } from '#library/bible/find-books'
import { plainReference, readReference } from '#library/bible/read-reference'
import { searchVerses } from '#library/bible/search-verses'
import { selectVerses } from '#library/bible/select-verses'
import { getOrderedBibleBooksInDb, versesOf } from '#library/bible/verse-table'
import { wordsKey } from '#library/songs/search-songs'
import type { BibleVerseRow } from '#model/bible/bible-records'

/** The verses that somebody has typed, by their place or else by their words. */
export function findPassage(typed: string): readonly BibleVerseRow[] {
  const [isPlace, name = '', chapter, verses] = readReference(plainReference(typed).trim()) ?? []
  // Of signs alone nothing is left to search by.
  if (!isPlace) return wordsKey(typed) ? searchVerses(typed, 1) : []
  const [book = ''] = matchBooksAccentInsensitive(getOrderedBibleBooksInDb(), name)
  const ch = Number(chapter) || 1
  return verses ? selectVerses(book, ch, verses) : versesOf(book, ch).slice(0, 1)
}
