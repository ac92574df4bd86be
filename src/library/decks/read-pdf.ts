import type { PDFPageProxy } from 'pdfjs-dist'
import workerAddress from 'pdfjs-dist/build/pdf.worker.min.mjs?url'
import { clamp } from '#model/basics/arithmetic'
import type { PresentationSlide } from '#model/media/media-records'
import { jpegOf, refuseTooMany, slideSurface, type Tell } from './slide-pictures'

async function loadReader() {
  try {
    return await import('pdfjs-dist')
  } catch (error) {
    console.error(error)
    throw new Error('La librería PDF.js no pudo cargarse (verificá conexión a internet al iniciar).')
  }
}

/** Fonts, character maps and decoders that files leave out. */
const folder = (name: string) => new URL(`/pdf/${name}/`, location.href).href

const WIDTH = 1920
const AT_ONCE = 3

/** In this thread: a worker's canvas makes black boxes of soft shadows. */
async function drawPage(page: PDFPageProxy): Promise<HTMLCanvasElement> {
  const size = page.getViewport({ scale: 1 })
  const scale = clamp(WIDTH / Math.max(1, size.width), 1.2, 2.5)
  const { canvas } = slideSurface(Math.round(size.width * scale), Math.round(size.height * scale))
  const viewport = page.getViewport({ scale: canvas.width / size.width })
  // For the screen it would wait for display frames, which a covered window doesn't get.
  const drawing = page.render({ canvas, viewport, background: '#ffffff', intent: 'print' })
  // Every 15 ms the desk has its turn.
  drawing.onContinue = (goOn: () => void) => setTimeout(goOn)
  await drawing.promise
  page.cleanup()
  return canvas
}

function explain(error: Error): never {
  if (error.name !== 'PasswordException') throw error
  throw new Error('Tiene contraseña. Guardalo sin contraseña e importalo de nuevo.')
}

/** One slide for each page. */
export async function parsePdfFileToSlides(file: File, tell: Tell, stop?: AbortSignal): Promise<PresentationSlide[]> {
  const { getDocument, GlobalWorkerOptions } = await loadReader()
  GlobalWorkerOptions.workerSrc ||= workerAddress
  const opening = getDocument({
    data: await file.arrayBuffer(),
    cMapUrl: folder('cmaps'),
    standardFontDataUrl: folder('standard_fonts'),
    wasmUrl: folder('wasm'),
    iccUrl: folder('iccs'),
  })
  const slides: Promise<PresentationSlide>[] = []
  try {
    const pdf = await opening.promise.catch(explain)
    const readPage = async (index: number): Promise<PresentationSlide> => {
      const canvas = await drawPage(await pdf.getPage(index))
      return { index, label: `Pág. ${index}`, dataUrl: await jpegOf(canvas, 0.86) }
    }
    refuseTooMany(pdf.numPages)
    for (let index = 1; index <= pdf.numPages; index++) {
      stop?.throwIfAborted()
      tell(`📄 Renderizando página PDF ${index} de ${pdf.numPages} (${file.name})...`)
      slides.push(readPage(index))
      // While one page is encoded, the next is drawn and the one after it decoded.
      await slides.at(-AT_ONCE)
    }
    return await Promise.all(slides)
  } finally {
    // Where one page fails, those that are under way fail with it.
    void Promise.allSettled(slides)
    await opening.destroy()
  }
}
