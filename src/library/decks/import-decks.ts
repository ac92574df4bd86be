/*
 * Turns PDF, PowerPoint and picture files into decks and tells the operator how each went. A
 * reader chosen by the kind of file makes the slides, then `keep` registers them as a deck and
 * words the outcome. Documents become one deck each and fail separately, while pictures become one
 * deck together and a failure goes to the caller.
 */
import { withoutExtension } from '#library/without-extension'
import { reasonOf } from '#model/basics/reason-of'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { NOT_KEPT } from './deck-store'
import { registerImportedPresentation } from './decks'
import { parsePptxFileToSlides } from './pptx/read-pptx'
import { parseImageSequenceToSlides } from './read-images'
import { parsePdfFileToSlides } from './read-pdf'
import type { Tell } from './slide-pictures'

/** "la diapositiva 4", or the first ones of many. */
function placesOf(numbers: readonly number[]): string {
  if (numbers.length === 1) return `la diapositiva ${numbers[0]}`
  // Of 15 numbers, the first 12 are listed and "y 3 más" follows.
  const more = numbers.length - 12
  return `las diapositivas ${numbers.slice(0, 12).join(', ')}${more > 0 ? ` y ${more} más` : ''}`
}

async function keep(
  title: string,
  kind: PresentationDeck['kindBadge'],
  slides: PresentationSlide[],
  tell: Tell,
  reduced: readonly number[] = [],
): Promise<void> {
  // Without slides there is neither a deck nor a message from here.
  if (slides.length === 0) return
  const isKept = await registerImportedPresentation(title, kind, slides)
  const name = `"${title || 'Presentación'}"`
  const lacking =
    reduced.length > 0 &&
    ` Faltan tablas, gráficos, grupos, imágenes o partes del diseño en ${placesOf(reduced)}: para verlas completas, guardala en PowerPoint como PDF e importá ese.`
  // The deck is in the list in all three cases; `isKept` only says whether it survives a restart.
  // A stored deck that lacks something still counts as a failure, so that the advice is noticed.
  if (isKept && lacking) tell(`⚠️ ${name} importada (${slides.length} diapositivas).${lacking}`, true)
  else if (isKept) tell(`✅ ${name} importada con éxito (${slides.length} diapositivas listas).`)
  else tell(`⚠️ ${name} está lista, pero ${NOT_KEPT}${lacking || ''}`, true)
}

async function importDocument(file: File, tell: Tell, stop?: AbortSignal): Promise<void> {
  const title = withoutExtension(file.name)
  // A PDF is also known by its type, whatever its name; the PowerPoint kinds go by name alone.
  // Other files are passed over silently.
  if (/\.pdf$/i.test(file.name) || file.type === 'application/pdf') {
    await keep(title, 'PDF', await parsePdfFileToSlides(file, tell, stop), tell)
  } else if (/\.pptx$/i.test(file.name)) {
    const { slides, reduced } = await parsePptxFileToSlides(file, tell, stop)
    await keep(title, 'PPTX', slides, tell, reduced)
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
      // After a stop this throws again, which ends the loop, so the remaining files are not tried
      // and no error is told.
      stop?.throwIfAborted()
      console.error(error)
      tell(`❌ Error al importar "${file.name}": ${reasonOf(error)}`, true)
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
  // A title of blanks becomes empty here, and the deck is then called "Presentación".
  await keep(title.trim(), 'IMGS', slides, tell)
  return slides.length > 0
}
