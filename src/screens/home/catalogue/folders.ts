/*
 * Lists the folders with their number of scenes, and lets the operator show, add and delete them.
 * Changes replace the lists in the state instead of altering them, and are then saved or raised.
 * Each change of the folders also runs the mending, which keeps the list and the active folder
 * consistent.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { deleteScenes, fileScenes } from '#library/scenes/library'
import { on, raise } from '#state/hub'
import { ensureMediaFolderExists } from '#state/media-folders'
import { save } from '#state/save'
import { state } from '#state/state'
import { openDeleteFolderConfirmModal } from '#ui/dialogs/delete-folder'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { keepDrawn } from '#ui/keep-drawn'
import { isListedIn, showFolder } from './shown-scenes'

const isFixed = (folder: string) => ['Todos', 'Favoritos', 'General'].includes(folder)

async function askForNewFolder(): Promise<void> {
  const answer = await zolvaPromptModal('Nombre de la nueva carpeta para Loops & Fondos:', 'Domingo')
  // Cancelling and a name of blanks both end here without a folder.
  const folder = answer?.trim()
  if (!folder) return
  // A name that exists already is not added twice; its folder is just shown.
  if (!state.folders.includes(folder)) {
    state.folders = [...state.folders, folder]
    save('folders')
  }
  ensureMediaFolderExists(folder)
  showFolder(folder)
}

function askToDelete(folder: string): void {
  // Gathered before the question is asked, so both answers work on the scenes that were counted in
  // it. The pinned scene is never among them.
  const scenes = state.presets.filter((scene) => scene.folder === folder && !scene.isPinnedEmpty)
  const removeFolder = () => {
    state.folders = state.folders.filter((name) => name !== folder)
    raise('folders')
  }
  openDeleteFolderConfirmModal({
    folderName: folder,
    itemCount: scenes.length,
    onDeleteWithFiles() {
      removeFolder()
      state.mediaFolders = state.mediaFolders.filter((name) => name !== folder)
      save('mediaFolders')
      deleteScenes(scenes)
    },
    onDeleteFolderOnly() {
      removeFolder()
      fileScenes(scenes, { folder: 'General' })
    },
  })
}

const row = (folder: string) => {
  // With 7 scenes, 3 of them overlays, the row shows 7 and its title tells 3 Overlays and 4
  // Fondos/Loops.
  const scenes = state.presets.filter((scene) => !scene.isPinnedEmpty && isListedIn(folder, scene))
  const overlays = scenes.filter(({ isOverlay }) => isOverlay).length
  const isActive = folder === state.activeFolder
  const deletion = `Eliminar carpeta '${folder}' (con opción de borrar todos sus archivos)`
  return html`
    <li class=${classMap({ 'folder-row': true, active: isActive })}>
      <button class="row-button folder-name" aria-pressed=${isActive} title=${folder} @click=${() => showFolder(folder)}>
        <span>${folder === 'Favoritos' ? '★' : '📦'} ${folder}</span>
        <small title="${overlays} Overlays · ${scenes.length - overlays} Fondos/Loops">${scenes.length}</small>
      </button>
      ${
        isFixed(folder)
          ? ''
          : html`<button class="folder-delete" title=${deletion} aria-label=${deletion} @click=${() => askToDelete(folder)}>🗑</button>`
      }
    </li>
  `
}

/** Folders come and go, here and in the second console: one always stays, and the one shown is always there. */
function mendFolders(): void {
  if (!state.folders.includes('General')) state.folders = state.folders.toSpliced(2, 0, 'General')
  // Checked after General is back, or an active General would be given up for nothing.
  if (!state.folders.includes(state.activeFolder)) state.activeFolder = 'Todos'
}

const foldersBlock = () => html`
  <header class="section-head">
    <h2>📦 Paquetes & Carpetas</h2>
    <button
      class="btn btn-xs"
      id="newFolderBtn"
      title="Nueva carpeta"
      aria-label="Nueva carpeta"
      @click=${askForNewFolder}
    >
      +
    </button>
  </header>
  <ul class="folder-list" id="folderList">${state.folders.map(row)}</ul>
`

export function mountFolders(root: HTMLElement): void {
  // First, so that all screens draw with mended folders.
  on('folders', mendFolders)
  // The listener hears only of later changes, so the folders present at the start are mended here,
  // before the first drawing.
  mendFolders()
  keepDrawn(root, ['folders', 'presets'], foldersBlock)
}
