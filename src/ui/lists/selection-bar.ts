/*
 * Draws the toolbar for selected cards, hidden while the count is 0. It keeps no state, so the
 * caller has to draw it again when the selection changes. Selecting and clearing go straight to
 * the selection; moving and removing are the caller's, who is told a folder at most and has to
 * know the ids.
 */
import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import { label } from '#ui/controls/label'
import { element } from '#ui/frame/element'
import type { Selection } from './selection'

interface SelectionBar {
  /** Begins the ids of its controls. */
  name: string
  /**
   * `addShown` and `clear` are handed over as bare listeners, so they can't rely on `this`.
   */
  selection: Selection
  count: number
  /**
   * Each name is the key of its option, so none may occur twice.
   */
  folders: readonly string[]
  /**
   * Gets the folder that stands in the select when the button is pressed, or `General` if its
   * value is empty, as with no folders.
   */
  move: (folder: string) => void
  remove: () => void
  /** What else can be done with them. */
  tools?: unknown
}

/** What can be done with all selected cards at once, also with those that the folder or search hides. */
export const selectionBar = ({
  name,
  selection,
  count,
  folders,
  move,
  remove,
  tools,
}: SelectionBar): TemplateResult => html`
  <div
    class=${classMap({ 'selection-bar': true, visible: count > 0 })}
    id="${name}MultiActionBar"
    role="toolbar"
    aria-label="Selección"
    ?hidden=${count === 0}
  >
    <b id="${name}MultiCountLbl">✅ ${count} seleccionado${count === 1 ? '' : 's'}</b>
    <button class="btn small" id="${name}SelectAllVisibleBtn" @click=${selection.addShown}>Seleccionar visibles</button>
    <label>
      ${label('📁 Mover a:')}
      <select class="field small" id="${name}BulkMoveFolderSel">
        ${repeat(
          folders,
          (folder) => folder,
          (folder) => html`<option>${folder}</option>`,
        )}
      </select>
    </label>
    <button
      class="btn small"
      id="${name}BulkMoveConfirmBtn"
      @click=${() => move(element<HTMLSelectElement>(`${name}BulkMoveFolderSel`).value || 'General')}
    >
      Mover
    </button>
    ${tools}
    <button class="btn small btn-danger" id="${name}BulkDeleteBtn" @click=${remove}>${label('🗑 Eliminar')}</button>
    <button class="btn small" id="${name}ClearMultiSelBtn" @click=${selection.clear}>${label('✕ Limpiar')}</button>
  </div>
`
