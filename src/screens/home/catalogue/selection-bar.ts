/*
 * Draws the toolbar for the selected scenes and carries out its bulk move and delete. Each drawing
 * counts the selected scenes and hides the bar at zero. Both actions ask for the selection again
 * when they run, so they act on what is selected at the click and not at the last drawing.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import { sceneFolders } from '#library/scenes/folders'
import { deleteScenes, fileScenes } from '#library/scenes/library'
import { ensureMediaFolderExists } from '#state/media-folders'
import { askToDelete } from '#ui/dialogs/messages'
import { element } from '#ui/element'
import { label } from '#ui/label'
import { selectedScenes, selection } from './selection'

function moveSelected(): void {
  // The choice is kept nowhere but in the select element, so it is read at the click. A select
  // without options has an empty value, and 'General' steps in.
  const folder = element<HTMLSelectElement>('presetsBulkMoveFolderSel').value || 'General'
  // The folder is seen to before any scene is filed under its name.
  ensureMediaFolderExists(folder)
  fileScenes(selectedScenes(), { folder })
  selection.clear()
}

async function askToDeleteSelected(): Promise<void> {
  // Taken before the question, so the number asked about and the scenes deleted agree even if the
  // selection changes while the dialog is open. Ids without a scene are dropped by the 'presets'
  // listener in selection.ts.
  const scenes = selectedScenes()
  if (await askToDelete(`¿Eliminar los ${scenes.length} elementos seleccionados de Loops & Fondos?`))
    deleteScenes(scenes)
}

/** What can be done with all selected cards at once, also with those that the folder or search hides. */
export function selectionBar() {
  // Counts scenes that exist, not ids: with three ids selected and one scene gone, the bar says 2.
  const count = selectedScenes().length
  // isListedIn answers these two names without comparing scene.folder, so they are views over the
  // scenes and no place to move one to.
  const folders = sceneFolders().filter((name) => name !== 'Todos' && name !== 'Favoritos')
  return html`
    <div
      class=${classMap({ 'selection-bar': true, visible: count > 0 })}
      id="presetsMultiActionBar"
      role="toolbar"
      aria-label="Selección"
      ?hidden=${count === 0}
    >
      <b id="presetsMultiCountLbl">✅ ${count} seleccionado${count === 1 ? '' : 's'}</b>
      <button class="btn small" id="presetsSelectAllVisibleBtn" @click=${selection.addShown}>Seleccionar visibles</button>
      <label>
        ${label('📁 Mover a:')}
        <select class="field small" id="presetsBulkMoveFolderSel">
          ${repeat(
            folders,
            (name) => name,
            (name) => html`<option>${name}</option>`,
          )}
        </select>
      </label>
      <button class="btn small" id="presetsBulkMoveConfirmBtn" @click=${moveSelected}>Mover</button>
      <button class="btn small btn-danger" id="presetsBulkDeleteBtn" @click=${askToDeleteSelected}>${label('🗑 Eliminar')}</button>
      <button class="btn small" id="presetsClearMultiSelBtn" @click=${selection.clear}>${label('✕ Limpiar')}</button>
    </div>
  `
}
