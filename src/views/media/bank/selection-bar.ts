/*
 * Fills the shared selection bar with what can be done to the selected media: file them in a
 * folder, delete them or turn them into loops. The selection itself lives in shown-items; here its
 * ids are read, passed to the library and then cleared.
 */
import { html, nothing } from 'lit-html'
import { changeBankItems, convertMediaBankItemsKind, removeBankItems } from '#library/media/bank'
import type { MediaBankItem } from '#model/media/media-records'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { askToDelete } from '#ui/dialogs/messages'
import { selectionBar } from '#ui/lists/selection-bar'
import { selectedItems, selection } from './shown-items'

export const canBecomeLoop = ({ mediaType, kind }: MediaBankItem): boolean => mediaType === 'video' && kind !== 'loop'

function makeLoops(): void {
  // The ids are copied into an array before the selection is cleared. All selected ids are passed
  // on, since the button appears as soon as one of them can become a loop.
  convertMediaBankItemsKind([...selection.ids], 'loop')
  selection.clear()
}

async function askAndRemove(): Promise<void> {
  // Taken before the question, so what is removed is what was counted in it, even if the selection
  // changes meanwhile.
  const items = selectedItems()
  if (await askToDelete(`¿Eliminar los ${items.length} archivos seleccionados de la biblioteca?`))
    removeBankItems(items)
}

const convertButton = html`
  <button class="btn small" id="mediaBulkConvertToLoopBtn" @click=${makeLoops}>
    ${label('⇄ Pasar a Loops{ & Fondos}')}
  </button>
`

export function mediaSelectionBar() {
  const items = selectedItems()
  return selectionBar({
    name: 'media',
    selection,
    count: items.length,
    folders: state.mediaFolders.filter((name) => name !== 'Todas'),
    move(folder) {
      changeBankItems(selection.ids, { folder })
      selection.clear()
    },
    remove: askAndRemove,
    tools: items.some(canBecomeLoop) ? convertButton : nothing,
  })
}
