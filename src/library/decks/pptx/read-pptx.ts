import { askWorker } from '#draw/ask-worker'
import { reasonOf } from '#model/basics/reason-of'
import type { PresentationSlide } from '#model/media/media-records'
import { jpegOf, refuseTooMany, type Tell } from '../slide-pictures'
import { drawSlide } from './draw-slide'
import type { SlideContent } from './read-slide'
import type { PptxOutline, PptxQuestion } from './reader'

/** Milliseconds for a slide, or for the list of them. */
const PATIENCE = 30_000

interface ReadPptx {
  slides: PresentationSlide[]
  /** The numbers of those that lack something of the file's. */
  reduced: number[]
}

/** One slide for each of the file, in the order of their numbers, with the speaker's notes. */
export async function parsePptxFileToSlides(file: File, tell: Tell, stop?: AbortSignal): Promise<ReadPptx> {
  const reader = new Worker(new URL('./reader.ts', import.meta.url), { type: 'module' })
  const ask = <Answer>(question: PptxQuestion) => askWorker<Answer>(reader, question, [], PATIENCE)
  try {
    const { count, size } = await ask<PptxOutline>({ file })
    if (count === 0) throw new Error('No se encontraron diapositivas dentro del archivo PPTX.')
    refuseTooMany(count)
    const slides: PresentationSlide[] = []
    const reduced: number[] = []
    for (let index = 1; index <= count; index++) {
      stop?.throwIfAborted()
      tell(`📊 Renderizando diapositiva PPTX ${index} de ${count} (${file.name})...`)
      const content = await ask<SlideContent>({ slide: index }).catch((error: Error) => {
        throw new Error(`La diapositiva ${index} está dañada: ${reasonOf(error)}`)
      })
      const { canvas, isWhole } = await drawSlide(content, size)
      if (!isWhole) reduced.push(index)
      const dataUrl = await jpegOf(canvas, 0.86)
      slides.push({ index, label: `Slide ${index}`, notes: content.notes, dataUrl })
    }
    return { slides, reduced }
  } finally {
    reader.terminate()
  }
}
