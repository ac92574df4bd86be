import { plainBookName } from './find-books'
import { VERSES } from './select-verses'

/** As sermons and web pages print it: "Juan 3:16–18 (RVR)". */
export const plainReference = (text: string): string =>
  text.replace(/[\u2010-\u2015\u2212]/g, '-').replace(/(\d)\s*\([^()]*\)\s*$/, '$1')

/** "1 juan 3 16", "Sal 23:1-4", "jn3.16": a book, its chapter, and perhaps verses. */
const reference = new RegExp(String.raw`^([1-3]?\s*[a-záéíóúüñ]+)\.?\s*(\d+)(?:[:.,\s]+(${VERSES}))?$`, 'i')

export const readReference = (text: string): RegExpExecArray | null => reference.exec(plainBookName(text))
