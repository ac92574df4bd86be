import { readXml } from '#model/basics/read-xml'
import type { Archive } from './archive'
import { all } from './xml'

/** The names of the parts that a slide, a layout or a master shows, by the ids that it gives them. */
export function readRelations(archive: Archive, part: string): Map<string, string> {
  const file = archive.text(part.replace(/[^/]+$/, '_rels/$&.rels'))
  return new Map(
    all(file ? readXml(file) : undefined, 'Relationship').flatMap(({ attributes: { Id, Target = '' } }) => {
      // From the folder of the slide, or from the root of the file.
      const target = Target.replace(/^\.\.\//, 'ppt/').replace(/^\//, '')
      return Id ? [[Id, target.startsWith('ppt/') ? target : `ppt/slides/${target}`]] : []
    }),
  )
}
