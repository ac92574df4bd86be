/*
 * Holds the tools in the editor's heading: save, delete and close. Saving runs the same write that
 * each typed letter sets off and puts its answer into `outcome`, which `savingOutcome` turns into
 * a line below the text. `raise('worship')` then has the editor drawn again.
 */
import { html, nothing } from 'lit-html'
import { deleteSong } from '#live/worship/delete-song'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { askToDelete } from '#ui/dialogs/messages'
import { statusText } from '#ui/frame/status-text'
import { applySongEditorChangesRealtime, form } from './form'

/** What became of the last "💾 Guardar", until something is changed again. */
let outcome: { of: typeof form; text: string; isFailure?: boolean } | undefined

/** Everything is kept as it is typed; this one tells whether it was. */
async function save(): Promise<void> {
  // There are three answers: undefined when nothing could be written, or a promise of true or
  // false. So undefined is tested before the `await`.
  const kept = applySongEditorChangesRealtime()
  // Taken after the write, which puts a new object into `form`, and before the `await`: if
  // somebody types meanwhile, the late outcome belongs to an older form and is not shown.
  const of = form
  if (!kept) {
    outcome = { of, text: '⚠ Sin letra no se guarda: queda la que había.', isFailure: true }
  } else if (await kept) {
    outcome = { of, text: `✅ "${of.title}" guardado y actualizado en todas las vistas.` }
  } else {
    outcome = {
      of,
      text: `⚠ "${of.title}" no se pudo guardar: el cambio sigue hasta cerrar el programa.`,
      isFailure: true,
    }
  }
  raise('worship')
}

export const savingOutcome = (): unknown =>
  outcome?.of === form ? statusText(outcome.text, outcome.isFailure) : nothing

async function askToRemove(): Promise<void> {
  // The record is held before the question is asked, so the one named is the one deleted, even if
  // another is opened while the dialog waits.
  const open = state.editingWorshipItem
  if (!open) return
  const title = form.title ? `"${form.title}"` : open.catType === 'text' ? 'este texto' : 'esta canción'
  const question =
    `¿Estás seguro de que querés eliminar definitivamente ${title} de la biblioteca?\n\n` +
    'Esta acción no se puede deshacer.'
  if (await askToDelete(question)) deleteSong(pressedHere(), open.catType, open.id)
}

/**
 * Writes nothing to the song; with null the editor shows its hint for nothing open.
 */
function close(): void {
  state.editingWorshipItem = null
  raise('worship')
}

export const editorTools = html`
  <button
    class="btn small"
    id="saveEditedSongBtn"
    title="También se actualiza en vivo automáticamente mientras tipeás"
    @click=${save}
  >
    ${label('💾 Guardar')}
  </button>
  ${menu(
    { id: 'songEditorMenu', title: 'Más del editor', look: 'btn quiet square small' },
    menuItem({
      id: 'deleteEditedSongBtn',
      text: '🗑 Eliminar',
      title: 'Eliminar definitivamente de la base de datos (pide confirmación)',
      act: askToRemove,
      isDestructive: true,
    }),
  )}
  <button class="btn quiet square small" id="closeSongEditorBtn" title="Cerrar panel editor" @click=${close}>✕</button>
`
