/*
 * Shows one dialog for deleting a folder and calls back with the choice; it deletes nothing
 * itself. The number of items decides the wording and whether keeping them is offered.
 */
import { html, nothing } from 'lit-html'
import { hideModal, showModal } from './modal'

const ID = 'zolvaDeleteFolderModal'

interface FolderDeletion {
  folderName: string
  itemCount: number
  onDeleteWithFiles?: () => void
  onDeleteFolderOnly?: () => void
}

/** Asks whether a folder goes with all it holds or leaves its items in "General". */
export function openDeleteFolderConfirmModal(deletion: FolderDeletion): void {
  const { folderName, itemCount, onDeleteWithFiles, onDeleteFolderOnly } = deletion
  // The dialog is hidden before the callback runs, so a callback can open another one. Cancel
  // passes no callback and only closes.
  const choose = (then?: () => void) => () => {
    hideModal(ID)
    then?.()
  }
  // With no items the second choice is left out, and the remaining delete button still calls
  // onDeleteWithFiles, so a caller needs that callback for empty folders too.
  const isFull = itemCount > 0
  // lit-html inserts the name as text, so markup in a folder name shows as typed.
  const name = html`<b>"${folderName}"</b>`
  showModal(
    ID,
    html`
      <h1 class="dialog-title" id="zolvaDelFldTitle">🗑 Eliminar carpeta "${folderName}"</h1>
      <p class="dialog-text" id="zolvaDelFldDesc">${
        isFull
          ? html`La carpeta ${name} contiene <b>${itemCount} elemento(s)</b> adentro.<br />Elegí si querés eliminar también todos sus archivos o conservarlos en <b>General</b>:`
          : html`La carpeta ${name} está vacía. ¿Querés eliminarla?`
      }</p>
      <div class="dialog-buttons stacked">
        <button class="btn btn-danger" id="zolvaDelFldWithFilesBtn" @click=${choose(onDeleteWithFiles)}>
          ${isFull ? `🗑 Eliminar carpeta Y TODOS sus archivos (${itemCount})` : '🗑 Eliminar carpeta vacía'}
        </button>
        ${
          isFull
            ? html`<button class="btn" id="zolvaDelFldKeepFilesBtn" @click=${choose(onDeleteFolderOnly)}>
                📁 Eliminar solo la carpeta (mover archivos a "General")
              </button>`
            : nothing
        }
        <button class="btn" id="zolvaDelFldCancelBtn" @click=${choose()}>Cancelar</button>
      </div>
    `,
  )
}
