// A worker: a small file may unpack to hundreds of megabytes, and meanwhile no click would be answered.
import { answerQuestions } from '#draw/ask-worker'
import { readXml } from '#model/basics/read-xml'
import { type Archive, openArchive } from './archive'
import { readSlide, type Size } from './read-slide'
import { first } from './xml'

export type PptxQuestion = { file: File } | { slide: number }
export interface PptxOutline {
  count: number
  size: Size
}

/**
 * NaN for a name without a number, which would upset the sorting; the filter below lets no such
 * name through.
 */
const numberIn = (name: string) => Number(/(\d+)\.xml$/i.exec(name)?.[1])

/**
 * Kept between questions: the one with the file fills all three, so it has to be answered before
 * any slide is asked for.
 */
let archive: Archive
let names: string[] = []
let size: Size

function readSize(): Size {
  const file = archive.text('ppt/presentation.xml')
  const attributes = first(file ? readXml(file) : undefined, 'sldSz')?.attributes ?? {}
  const side = (name: string, usual: number) => Number.parseInt(attributes[name] ?? '', 10) || usual
  // Places are divided by these sides, so neither may be 0 or negative. A 0 or unreadable text
  // already falls back to the usual side.
  return { w: Math.max(1, side('cx', 9144000)), h: Math.max(1, side('cy', 5143500)) }
}

answerQuestions(async (question: PptxQuestion) => {
  // Slides are asked for from 1, by position in the sorted list and not by the number in the file
  // name.
  if ('slide' in question) return readSlide(archive, names[question.slide - 1] ?? '', question.slide, size)
  archive = openArchive(new Uint8Array(await question.file.arrayBuffer()))
  size = readSize()
  names = archive.names
    .filter((name) => /^ppt\/slides\/slide\d+\.xml$/i.test(name))
    .sort((a, b) => numberIn(a) - numberIn(b))
  return { count: names.length, size } satisfies PptxOutline
})
