import { booksNamed } from '#library/bible/find-books'
import { placeIn, plainReference, readReference } from '#library/bible/read-reference'
import { searchVerses } from '#library/bible/search-verses'
import { selectVerses } from '#library/bible/select-verses'
import { getOrderedBibleBooksInDb, versesOf } from '#library/bible/verse-table'
import { wordsKey } from '#library/songs/search-songs'
import type { BibleVerseRow } from '#model/bible/bible-records'

/** The verses that somebody has typed, by their place or else by their words. */
export function findPassage(typed: string): readonly BibleVerseRow[] {
  const named = readReference(plainReference(typed).trim())
  const [book = ''] = named ? booksNamed(getOrderedBibleBooksInDb(), named.book) : []
  const place = named && placeIn(book, named.place)
  // Of signs alone nothing is left to search by.
  if (!place) return wordsKey(typed) ? searchVerses(typed, 1) : []
  return place.verses ? selectVerses(book, place.ch, place.verses) : versesOf(book, place.ch).slice(0, 1)
}
