import type { Archive } from './archive'
import { all, first, parseXml, textOf } from './xml'

const NOTES = /notesSlides\/notesSlide\d+\.xml$/i

/** What stands on every page of notes */
const furniture = ['sldNum', 'hdr', 'ftr']

/** What the speaker wrote for a slide, one line for each paragraph. */
export async function readNotes(
  archive: Archive,
  relations: ReadonlyMap<string, string>,
  position: number,
): Promise<string> {
  // A slide that names its other parts, but no notes, has none: the number may belong to another slide.
  const numbered = relations.size === 0 ? `ppt/notesSlides/notesSlide${position}.xml` : undefined
  const name = [...relations.values()].find((target) => NOTES.test(target)) ?? numbered
  const page = await archive.text(name).catch(() => undefined)
  return all(parseXml(page), 'p:sp')
    .filter((shape) => !furniture.includes(first(shape, 'p:ph')?.getAttribute('type') ?? ''))
    .flatMap((shape) => all(shape, 'a:p'))
    .map((paragraph) => textOf(all(paragraph, 'a:t')).trim())
    .filter(Boolean)
    .join('\n')
}
