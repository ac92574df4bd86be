/*
 * Draws the bar that picks a media folder, creates or deletes one, and offers the import buttons.
 * On the slideshow and live input tabs it gives way to the bars of those tabs. Folder changes go
 * through showFolder, which stores the choice and raises the event for a redraw, so the bar itself
 * holds no state.
 */
import { html, nothing } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { deleteMediaFolder, itemsOfFolder } from '#library/media/folders'
import { ensureMediaFolderExists } from '#state/media-folders'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { openDeleteFolderConfirmModal } from '#ui/dialogs/delete-folder'
import { askForName } from '#ui/dialogs/prompt'
import { carouselBar } from './carousel-bar'
import { importButtons } from './import-buttons'
import { liveInputsBar } from './live-inputs-bar'
import { folderOf, itemsOfTab, selection, showFolder } from './shown-items'

/**
 * A dialog left without a name changes nothing. The folder shown afterwards is the one
 * ensureMediaFolderExists returns, not the raw text typed.
 */
async function askForNewFolder(): Promise<void> {
  const name = await askForName('Nombre de la nueva carpeta de medios:', 'Domingo')
  if (name) showFolder(ensureMediaFolderExists(name))
}

function askToDelete(folderName: string): void {
  // Makes one handler for each answer of the dialog, so nothing is deleted before the operator
  // chooses. Both handlers clear the selection afterwards, as its items may be gone or filed
  // elsewhere.
  const remove = (withFiles: boolean) => () => {
    deleteMediaFolder(folderName, withFiles)
    selection.clear()
  }
  openDeleteFolderConfirmModal({
    folderName,
    itemCount: itemsOfFolder(folderName).length,
    onDeleteWithFiles: remove(true),
    onDeleteFolderOnly: remove(false),
  })
}

const deletion = (folder: string) => {
  const title = `Eliminar carpeta "${folder}"`
  return html`
    <button class="btn quiet square" title=${title} aria-label=${title} @click=${() => askToDelete(folder)}>🗑</button>
  `
}

/** Which folder is shown, with what each holds of this kind, and what brings files into it. */
export function foldersBar() {
  // These two tabs have no folder choice, and shownItems ignores the active folder on them as
  // well.
  if (state.activeMediaBankTab === 'slideshow') return carouselBar()
  if (state.activeMediaBankTab === 'live_in') return liveInputsBar()
  const { mediaFolders, activeMediaFolder: shown } = state
  const items = itemsOfTab()
  const counts = new Map<string, number>()
  for (const folder of items.map(folderOf)) counts.set(folder, (counts.get(folder) ?? 0) + 1)
  // Set after the loop, so the total wins over whatever was counted under that name. Two items in
  // "Domingo" and one without a folder give Domingo 2, General 1 and Todas 3; a folder with no
  // items of this kind has no entry and shows 0.
  counts.set('Todas', items.length)
  return html`
    <select
      class="field"
      id="mediaFoldersSelect"
      title="Carpeta que se muestra"
      @change=${({ target }: Event) => showFolder((target as HTMLSelectElement).value)}
    >
      ${repeat(
        mediaFolders,
        (folder) => folder,
        (folder) =>
          html`<option value=${folder} .selected=${folder === shown}>📁 ${folder} (${counts.get(folder) ?? 0})</option>`,
      )}
    </select>
    ${shown === 'Todas' || shown === 'General' ? nothing : deletion(shown)}
    <button class="btn quiet" id="newMediaFolderBtn" title="Crear nueva carpeta" @click=${askForNewFolder}>
      ${label('+ 📁 Nueva')}
    </button>
    ${importButtons}
  `
}
