/*
 * Offers the ways to import a presentation and runs the imports strictly one after another. A
 * choice of files first clears the old failures, then settles its title where one is needed, and
 * finally joins a promise chain shared by all three inputs. The status functions supply the stop
 * signal and show progress, failure and end.
 */
import { html } from 'lit-html'
import { importDocuments, importImages, titleOfSequence } from '#library/decks/import-decks'
import { reasonOf } from '#model/basics/reason-of'
import { fileButton, takeFiles } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { menu } from '#ui/controls/menu'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { element } from '#ui/frame/element'
import { beginProgress, endProgress, forgetFailures, showPresImportStatus } from './import-status'

/**
 * The tail of the queue. It starts out resolved, so the first import has nothing to wait for.
 */
let last = Promise.resolve()

/** One import after the other. */
function inTurn(work: (stop: AbortSignal) => Promise<unknown>): void {
  // The signal is made when the turn comes, so stopping ends the running import and leaves those
  // waiting behind it. The catch stands before endProgress: a failed or stopped import still ends
  // its progress, and the chain stays usable for the next.
  last = last
    .then(() => work(beginProgress()))
    .catch((error: Error) => {
      if (error.name === 'AbortError') showPresImportStatus('🛑 Importación detenida.')
      else showPresImportStatus(`❌ ${reasonOf(error)}`, true)
    })
    .then(endProgress)
}

function takeDocuments(files: File[]): void {
  // Cleared on choosing, not when the turn comes, so failures that a running import reports later
  // still remain on show.
  forgetFailures()
  inTurn((stop) => importDocuments(files, showPresImportStatus, stop))
}

const takePictures = takeFiles(async (files) => {
  forgetFailures()
  const usual = titleOfSequence(files[0].name)
  // Asked before it waits for its turn: an import may take minutes.
  const title = await zolvaPromptModal('Nombre para esta presentación de imágenes:', usual)
  inTurn((stop) => importImages(files, title || usual, showPresImportStatus, stop))
})

const takeFolder = takeFiles((files) => {
  forgetFailures()
  // A path such as "Culto/Slide1.png" gives the folder "Culto" with one piece left over. A path
  // without a slash leaves nothing over, and the general title is used.
  const [folder, ...rest] = files[0].webkitRelativePath.split('/')
  const title = folder && rest.length > 0 ? folder : 'Carpeta de Diapositivas'
  inTurn(async (stop) => {
    // A falsy result means that no presentation came of the folder, which is told as a failure so
    // that it stays on show.
    if (await importImages(files, title, showPresImportStatus, stop)) return
    showPresImportStatus('⚠️ No se encontraron imágenes (PNG/JPG/WEBP) dentro de la carpeta seleccionada.', true)
  })
})

/**
 * The menu's buttons stand in for hidden file inputs: a click on the button is passed on to the
 * input with the given id, which opens the browser's file chooser.
 */
const choose = (text: string, title: string, input: string) => html`
  <button class="row-button" title=${title} @click=${() => element(input).click()}>${label(text)}</button>
`

export const importButtons = html`
  ${fileButton({
    id: 'importPresentationFileInput',
    text: '📂 + Importar PPTX / PDF',
    title: 'Importar archivo PowerPoint (.pptx / .ppt) o PDF (.pdf) como presentación de diapositivas',
    accept: '.pptx,.ppt,.pdf',
    isForMany: true,
    take: takeDocuments,
  })}
  ${menu(
    { id: 'presImportMenu', title: 'Imágenes como presentación' },
    html`
      ${choose(
        '🖼 + Secuencia Imágenes',
        'Seleccionar varias imágenes sueltas (PNG, JPG, WEBP) para unirlas como diapositivas de una presentación',
        'importPresImagesSeqInput',
      )}
      ${choose(
        '📁 + Carpeta Slides',
        'Importar una carpeta entera de diapositivas exportadas (ordena numéricamente Slide1, Slide2...)',
        'importPresFolderInput',
      )}
    `,
  )}
  <input id="importPresImagesSeqInput" type="file" multiple accept="image/*" hidden @change=${takePictures} />
  <input id="importPresFolderInput" type="file" webkitdirectory hidden @change=${takeFolder} />
`
