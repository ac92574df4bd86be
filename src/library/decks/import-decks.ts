import { withoutExtension } from '#library/without-extension'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { NOT_KEPT } from './deck-store'
import { registerImportedPresentation } from './decks'
import { parsePptxFileToSlides } from './pptx/read-pptx'
import { parseImageSequenceToSlides } from './read-images'
import { parsePdfFileToSlides } from './read-pdf'
import type { Tell } from './slide-pictures'

async function keep(
  title: string,
  kind: PresentationDeck['kindBadge'],
  slides: PresentationSlide[],
  tell: Tell,
): Promise<void> {
  if (slides.length === 0) return
  const isKept = await registerImportedPresentation(title, kind, slides)
  const name = `"${title || 'Presentación'}"`
  if (isKept) tell(`✅ ${name} importada con éxito (${slides.length} diapositivas listas).`)
  else tell(`⚠️ ${name} está lista, pero ${NOT_KEPT}`, true)
}

async function importDocument(file: File, tell: Tell, stop?: AbortSignal): Promise<void> {
  const title = withoutExtension(file.name)
  if (/\.pdf$/i.test(file.name) || file.type === 'application/pdf') {
    await keep(title, 'PDF', await parsePdfFileToSlides(file, tell, stop), tell)
  } else if (/\.pptx$/i.test(file.name)) {
    await keep(title, 'PPTX', await parsePptxFileToSlides(file, tell, stop), tell)
  } else if (/\.ppt$/i.test(file.name)) {
    tell(
      `⚠️ El archivo "${file.name}" es formato binario antiguo (.ppt 97-2003). Guardalo en PowerPoint como .pptx o .pdf e importalo aquí.`,
      true,
    )
  }
}

/** Makes a deck of each PDF and PowerPoint file. One that fails leaves the others alone. */
export async function importDocuments(files: readonly File[], tell: Tell, stop?: AbortSignal): Promise<void> {
  for (const file of files) {
    await importDocument(file, tell, stop).catch((error: Error) => {
      stop?.throwIfAborted()
      console.error(error)
      tell(`❌ Error al importar "${file.name}": ${error.message}`, true)
    })
  }
}

/** The name that pictures of one series share: Culto_03.jpg belongs to "Culto". */
export const titleOfSequence = (firstName: string): string =>
  firstName.replace(/[-_\s]*\d+\.[^.]*$/, '') || 'Secuencia de Imágenes'

/** Makes one deck of pictures. Answers false when there is none among the files. */
export async function importImages(
  files: readonly File[],
  title: string,
  tell: Tell,
  stop?: AbortSignal,
): Promise<boolean> {
  const slides = await parseImageSequenceToSlides(files, tell, stop)
  await keep(title.trim(), 'IMGS', slides, tell)
  return slides.length > 0
}
