import { plainBookName } from './find-books'
import { VERSES } from './select-verses'

/** As sermons, chats and web pages have it: "“Juan 3:16–18” (NTV)". */
const withoutAdornment = (text: string): string =>
  text
    .replace(/[\u2010-\u2015\u2212]/g, '-')
    .replace(/(\d)\s*\([^()]*\)\s*$/, '$1')
    .replace(/["“”«»()[\]]/g, '')
    .replace(/([:.]\d+[a-d]?)[\s-]+[A-Z]{3,}\d*\s*$/, '$1')
    .replace(/(cantar|hechos) de los \p{L}+/iu, '$1')

/** Words to search for stay as they are typed, signs and all. */
export const plainReference = (text: string): string => (/\d/.test(text) ? withoutAdornment(text) : text)

/** "1 juan 3 16", "Sal 23:1-4", "jn3.16": a book, and what is named of it. */
const reference = new RegExp(String.raw`^([1-3]?\s*[a-záéíóúüñ]+)\.?\s*(\d+(?:[:.,\s]+${VERSES})?|${VERSES})$`, 'i')
const chapterAndVerses = new RegExp(String.raw`^(\d+)(?:[:.,\s]+(${VERSES}))?$`, 'i')

export interface Reference {
  book: string
  place: string
}

export function readReference(text: string): Reference | undefined {
  const [, book, place = ''] = reference.exec(plainBookName(text)) ?? []
  return book ? { book, place } : undefined
}

/** Nobody names the chapter where a book has no other: "Judas 24-25". */
const ofOneChapter = ['Abdías', 'Filemón', '2 Juan', '3 Juan', 'Judas']

/** The chapter and perhaps verses that "3:16" names in a book. */
export function placeIn(book: string, place: string): { ch: number; verses: string } | undefined {
  const [, chapter, verses = ''] = chapterAndVerses.exec(place) ?? []
  if (ofOneChapter.includes(book) && Number(chapter) !== 1) return { ch: 1, verses: place }
  return chapter ? { ch: Number(chapter), verses } : undefined
}
