import type { PresentationSlide } from '#model/media/media-records'
import { jpegOf, type Tell } from '../slide-pictures'
import type { Archive } from './archive'
import { drawSlide, type Size } from './draw-slide'
import { readNotes } from './notes'
import { all, first, parseXml } from './xml'

async function open(file: File): Promise<Archive> {
  const { openArchive } = await import('./archive').catch((error) => {
    console.error(error)
    throw new Error('fflate no está disponible para descomprimir el archivo .pptx.')
  })
  return openArchive(new Uint8Array(await file.arrayBuffer()))
}

async function readSize(archive: Archive): Promise<Size> {
  const size = first(parseXml(await archive.text('ppt/presentation.xml')), 'p:sldSz')
  const side = (name: string, usual: number) => Number.parseInt(size?.getAttribute(name) ?? '', 10) || usual
  return { w: Math.max(1, side('cx', 9144000)), h: side('cy', 5143500) }
}

/** The names of the parts that a slide shows, by the ids that it gives them. */
async function readRelations(archive: Archive, slide: string): Promise<Map<string, string>> {
  const file = parseXml(await archive.text(slide.replace(/[^/]+$/, '_rels/$&.rels')))
  return new Map(
    all(file, 'Relationship').flatMap((relation) => {
      const id = relation.getAttribute('Id')
      // From the folder of the slide, or from the root of the file.
      const target = (relation.getAttribute('Target') ?? '').replace(/^\.\.\//, 'ppt/').replace(/^\//, '')
      return id ? [[id, target.startsWith('ppt/') ? target : `ppt/slides/${target}`]] : []
    }),
  )
}

const numberIn = (name: string) => Number(/(\d+)\.xml$/i.exec(name)?.[1])

/** One slide for each of the file, in the order of their numbers, with the speaker's notes. */
export async function parsePptxFileToSlides(file: File, tell: Tell): Promise<PresentationSlide[]> {
  const archive = await open(file)
  const size = await readSize(archive)
  const names = archive.names
    .filter((name) => /^ppt\/slides\/slide\d+\.xml$/i.test(name))
    .sort((a, b) => numberIn(a) - numberIn(b))
  if (names.length === 0) throw new Error('No se encontraron diapositivas dentro del archivo PPTX.')

  const slides: PresentationSlide[] = []
  for (const [position, name] of names.entries()) {
    const index = position + 1
    tell(`📊 Renderizando diapositiva PPTX ${index} de ${names.length} (${file.name})...`)
    const slide = parseXml(await archive.text(name))
    const relations = await readRelations(archive, name)
    const canvas = await drawSlide({ slide, size, relations, archive })
    slides.push({
      index,
      label: `Slide ${index}`,
      notes: await readNotes(archive, relations, index),
      dataUrl: await jpegOf(canvas, 0.86),
    })
  }
  return slides
}
