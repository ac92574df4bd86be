/*
 * Offers the import of single files and of a whole folder. Picked files go through take, and a
 * folder goes through linkMediaFolder on the desktop or through a hidden file input and then take
 * elsewhere. Both ways open the first added item and may end with a hint on what comes back at the
 * next start.
 */
import { html } from 'lit-html'
import { importBrowserVideoFilesList, linkMediaFolder } from '#library/media/import-files'
import { isForToday } from '#library/media/picked-files'
import { openBankItem } from '#live/media-preview/open'
import type { MediaBankItem } from '#model/media/media-records'
import { showStatusHint } from '#state/status-hint'
import { fileButton, takeFiles } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { element } from '#ui/frame/element'

/** The first one is shown at once. */
function openFirst([first]: readonly MediaBankItem[]): void {
  // An import that added nothing leaves first undefined, and the clip open until then stays.
  if (first) openBankItem(first)
}

async function take(files: File[]): Promise<void> {
  const added = await importBrowserVideoFilesList(files)
  openFirst(added)
  // The promise that files return is made only if something was added and isForToday holds for
  // none of it; a single such item among ten keeps the hint away.
  if (added.length > 0 && !added.some(isForToday))
    showStatusHint('💡 Vuelven en cada inicio, desde donde están ahora: no los muevas de carpeta.')
}

async function takeFolder(): Promise<void> {
  if (!window.morvaneDesktop) {
    // The browser's own folder picker answers through the change event of this input, which runs
    // take. There is nothing to wait for here, hence the return.
    element('uploadLoopsFolderInput').click()
    return
  }
  const added = await linkMediaFolder()
  openFirst(added)
  if (added.length > 0) showStatusHint('💡 En cada inicio vuelve esta carpeta, desde donde está ahora.')
}

/**
 * Listed beside the general types in accept, where a file matches by its type or by its ending.
 */
const endings = '.mp4,.webm,.mov,.mkv,.png,.jpg,.jpeg,.webp,.gif,.svg,.mp3,.wav,.ogg,.m4a,.flac,.aac'

export const importButtons = html`
  ${fileButton({
    id: 'uploadLoopsInput',
    text: '📂 + Archivos',
    title: 'Importar videos, imágenes o audios (los ordena automáticamente según su formato)',
    look: 'btn imports',
    accept: `video/*,image/*,audio/*,${endings}`,
    isForMany: true,
    take,
  })}
  <button
    class="btn"
    id="linkLoopsFolderBtn"
    title="Importar carpeta entera (clasifica automáticamente videos, imágenes y audios respetando subcarpetas)"
    @click=${pressOnce(takeFolder)}
  >
    ${label('📁 Importar Carpeta')}
  </button>
  <input id="uploadLoopsFolderInput" type="file" webkitdirectory hidden @change=${takeFiles(take)} />
`
