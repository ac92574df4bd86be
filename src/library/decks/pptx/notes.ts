import { readXml } from '#model/basics/read-xml'
import type { Archive } from './archive'
import { all, first, textOf } from './xml'

const NOTES = /notesSlides\/notesSlide\d+\.xml$/i

/** What stands on every page of notes */
const furniture = ['sldNum', 'hdr', 'ftr']

function readPage(archive: Archive, name?: string) {
  try {
    return readXml(archive.text(name) ?? '')
  } catch {
    return undefined
  }
}

/** What the speaker wrote for a slide, one line for each paragraph. */
export function readNotes(archive: Archive, relations: ReadonlyMap<string, string>, position: number): string {
  // A slide that names its other parts, but no notes, has none: the number may belong to another slide.
  const numbered = relations.size === 0 ? `ppt/notesSlides/notesSlide${position}.xml` : undefined
  const name = [...relations.values()].find((target) => NOTES.test(target)) ?? numbered
  return all(readPage(archive, name), 'sp')
    .filter((shape) => !furniture.includes(first(shape, 'ph')?.attributes.type ?? ''))
    .flatMap((shape) => all(shape, 'p'))
    .map((paragraph) => textOf(all(paragraph, 't')).trim())
    .filter(Boolean)
    .join('\n')
}
