/*
 * Draws the folder list with its counts, and creates, deletes, opens and fills folders. The rows
 * come from sceneFolders and the counts from state.presets, so the block is redrawn on both the
 * folders and presets topics. A row carries its folder name in data-folder, and dropOnFolder reads
 * it back when a card from a grid is let go there. Opening a folder goes through showFolder, which
 * also sets what the grids list.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { isListedIn, sceneFolders, shownFolder } from '#library/scenes/folders'
import { deleteScenes, fileScenes } from '#library/scenes/library'
import { raise } from '#state/hub'
import { ensureMediaFolderExists } from '#state/media-folders'
import { save } from '#state/save'
import { state } from '#state/state'
import { signed } from '#ui/controls/label'
import { openDeleteFolderConfirmModal } from '#ui/dialogs/delete-folder'
import { askForName } from '#ui/dialogs/prompt'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { selectedScenes, selection } from './selection'
import { showFolder } from './shown-scenes'

/**
 * These rows get no delete button. General has to stay, since the scenes of a folder deleted on
 * its own are filed there.
 */
const isFixed = (folder: string) => ['Todos', 'Favoritos', 'General'].includes(folder)

async function askForNewFolder(): Promise<void> {
  const folder = await askForName('Nombre de la nueva carpeta para Loops & Fondos:', 'Domingo')
  if (!folder) return
  // A name that is already listed is not added a second time, but the folder is still opened
  // below.
  if (!sceneFolders().includes(folder)) {
    state.folders = [...sceneFolders(), folder]
    save('folders')
  }
  ensureMediaFolderExists(folder)
  showFolder(folder)
}

function askToDelete(folder: string): void {
  // The pinned empty scene is left out, so neither choice in the dialog deletes or moves it. The
  // list is taken when the dialog opens, and both the count shown and the later action use it.
  const scenes = state.presets.filter((scene) => scene.folder === folder && !scene.isPinnedEmpty)
  const removeFolder = () => {
    state.folders = state.folders.filter((name) => name !== folder)
    raise('folders')
  }
  // Both choices drop the folder from the list first. One then also drops the media folder of the
  // same name and deletes the scenes, while the other keeps the scenes and refiles them under
  // General.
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

/** Files the scene whose card was dropped on a folder, and with a selected one all that are selected. */
export function dropOnFolder(id: string, place: Element): void {
  // The drop can land on the button or the count inside a row, so the row is looked for upwards.
  // Outside a row there is no folder and nothing happens.
  const folder = place.closest<HTMLElement>('[data-folder]')?.dataset.folder
  if (!folder || folder === 'Todos') return
  // A dragged card that is not part of the selection moves alone, and the selected ones stay where
  // they are.
  const scenes = selection.ids.has(id) ? selectedScenes() : state.presets.filter((scene) => scene.id === id)
  if (folder === 'Favoritos') {
    // Only the favourite mark is passed on here, with no folder named.
    fileScenes(scenes, { favorite: true })
  } else {
    ensureMediaFolderExists(folder)
    fileScenes(scenes, { folder })
  }
}

const row = (folder: string) => {
  // The count ignores the search text. With 12 scenes of which 5 are overlays, the row shows 12
  // and its tooltip says 5 overlays and 7 backgrounds or loops.
  const scenes = state.presets.filter((scene) => !scene.isPinnedEmpty && isListedIn(folder, scene))
  const overlays = scenes.filter(({ isOverlay }) => isOverlay).length
  const isActive = folder === shownFolder()
  const deletion = `Eliminar carpeta '${folder}' (con opción de borrar todos sus archivos)`
  return html`
    <li class=${classMap({ 'folder-row': true, active: isActive })} data-folder=${folder}>
      <button class="row-button folder-name" aria-pressed=${isActive} title=${folder} @click=${() => showFolder(folder)}>
        ${signed(folder === 'Favoritos' ? '★' : '📦', folder)}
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

const foldersBlock = () => html`
  ${sectionHead(
    '📦 Paquetes & Carpetas',
    html`
      <button
        class="btn small square"
        id="newFolderBtn"
        title="Nueva carpeta"
        aria-label="Nueva carpeta"
        @click=${askForNewFolder}
      >
        +
      </button>
    `,
  )}
  <ul class="folder-list" id="folderList">${sceneFolders().map(row)}</ul>
`

export const mountFolders = (root: HTMLElement): void => keepDrawn(root, ['folders', 'presets'], foldersBlock)
