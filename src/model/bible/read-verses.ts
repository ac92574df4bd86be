/*
 * Reads a list of verses from foreign data, dropping entries without a usable place and repairing
 * the others. A sound verse is handed back as the same object, which lets listOf keep the same
 * list.
 */
import { isRecord } from '#model/basics/plain-data'
import { listOf } from '#model/basics/sound'
import type { BibleVerseRow } from './bible-records'

/** A verse whose place is known and whose texts are texts. */
function readVerse(foreign: unknown): BibleVerseRow | undefined {
  if (!isRecord(foreign)) return undefined
  const { book, ch, v, ...texts } = foreign
  const [chapter, verse] = [Number(ch), Number(v)]
  // Asked this way round, the test also refuses NaN, which is what Number makes of a chapter like
  // "x".
  if (typeof book !== 'string' || !(chapter > 0 && verse > 0)) return undefined
  if (chapter === ch && verse === v && Object.values(texts).every((each) => typeof each === 'string')) {
    return foreign as BibleVerseRow
  }
  // A number under a version's code becomes text, 5 to "5"; null, objects and switches are
  // dropped.
  const sound = Object.entries(texts).filter(([, each]) => typeof each === 'string' || typeof each === 'number')
  return { ...Object.fromEntries(sound.map(([code, each]) => [code, String(each)])), book, ch: chapter, v: verse }
}

export const readVerses = listOf<BibleVerseRow>(readVerse)
