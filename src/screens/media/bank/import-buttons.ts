/*
 * Two ways to bring media into the bank: single files, or a whole folder. Files from either
 * browser input run through take, while the folder button runs takeFolder, which links the folder
 * on the desktop and otherwise hands over to the hidden folder input. Both end in openFirst and
 * give a hint only if something was added.
 */
import { html } from 'lit-html'
import { importBrowserVideoFilesList, linkMediaFolder } from '#library/media/import-files'
import { openBankItem } from '#live/media-preview/open'
import type { MediaBankItem } from '#model/media-records'
import { showStatusHint } from '#state/status-hint'
import { element } from '#ui/element'
import { label } from '#ui/label'
import { pressOnce } from '#ui/press-once'
import { nameOfTab } from './shown-items'

/** The first one is shown at once. */
function openFirst([first]: readonly MediaBankItem[]): void {
  // An import that added nothing leaves the open item as it is.
  if (first) openBankItem(first)
}

/** The same files can be chosen again. */
function take({ target }: Event): void {
  const input = target as HTMLInputElement
  // Copied into an array first, because clearing the value empties the input's own list of files.
  const files = [...(input.files ?? [])]
  input.value = ''
  const added = importBrowserVideoFilesList(files)
  openFirst(added)
  if (added.length > 0 && window.morvaneDesktop) {
    showStatusHint(
      '💡 Quedan hasta que cierres el programa. En cada inicio vuelve la última 📁 carpeta importada en cada pestaña.',
    )
  }
}

async function takeFolder(): Promise<void> {
  if (!window.morvaneDesktop) {
    // The browser's folder picker reports to take through the change event of that input.
    element('uploadLoopsFolderInput').click()
    return
  }
  // Read before the wait, so the hint names the tab that was open at the click.
  const tab = nameOfTab()
  const added = await linkMediaFolder()
  openFirst(added)
  if (added.length > 0) showStatusHint(`💡 En cada inicio vuelve esta carpeta: la última que importaste en ${tab}.`)
}

const endings = '.mp4,.webm,.mov,.mkv,.png,.jpg,.jpeg,.webp,.gif,.svg,.mp3,.wav,.ogg,.m4a,.flac,.aac'

export const importButtons = html`
  <label
    class="btn imports"
    title="Importar videos, imágenes o audios (los ordena automáticamente según su formato)"
  >
    ${label('📂 + Archivos')}
    <input
      class="file-input"
      id="uploadLoopsInput"
      type="file"
      multiple
      accept="video/*,image/*,audio/*,${endings}"
      @change=${take}
    />
  </label>
  <button
    class="btn"
    id="linkLoopsFolderBtn"
    title="Importar carpeta entera (clasifica automáticamente videos, imágenes y audios respetando subcarpetas)"
    @click=${pressOnce(takeFolder)}
  >
    ${label('📁 Importar Carpeta')}
  </button>
  <input id="uploadLoopsFolderInput" type="file" webkitdirectory hidden @change=${take} />
`
