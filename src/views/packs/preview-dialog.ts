/*
 * Shows the contents of a pack in a dialog, with the selected item drawn live on a canvas, and
 * installs that item or the whole pack. The open preview is held in one module variable, which the
 * buttons, the list and the drawing loop read; it is undefined while the dialog is closed. Opening
 * sets it, draws the dialog and starts the loop, and closing stops the loop before it clears the
 * variable. Selecting an item swaps in a new preview object, and the running loop picks it up at
 * its next frame.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { installPack, sumOf } from '#live/packs/install-pack'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { itemSigns, itemsIn, type PackItem, packOfItem, type StylePack } from '#model/packs/pack'
import type { PackCatalogEntry } from '#model/packs/pack-catalogue'
import { drawPackItem, type PackStage } from '#program/pack-picture'
import { state } from '#state/state'
import { label, signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { hideModal, redrawModal, showModal } from '#ui/dialogs/modal'
import { element } from '#ui/frame/element'

const ID = 'onlinePackLivePreviewModal'

interface Preview {
  pack: StylePack
  entry: PackCatalogEntry
  items: readonly PackItem[]
  /**
   * Missing when the pack holds no items; then nothing is drawn and the button for a single item
   * is disabled.
   */
  selected?: PackItem
}

let preview: Preview | undefined
/**
 * Holds the latest request for a frame, which is the one that has to be cancelled to stop the
 * loop.
 */
let frame = 0

/**
 * Words for styles to be shown with, as a pack brings the look of a text but not the text itself.
 */
const samples: PackStage['samples'] = {
  style: { text: 'TU LUZ LLEGÓ PRIMERO\nY LA CASA SE LLENÓ', reference: 'JUAN 1:14 · NTV' },
  stream: {
    text: 'Una lámpara alcanza para el camino,\ny el camino nos junta a todos.',
    reference: 'LIBRO 12:3 · ABC',
  },
}

/** The stream as it is set, with a style of its own for texts. */
const streamWithStyles = () => ({
  ...state,
  streamOutputConfig: { ...state.streamOutputConfig, subtitleOverrideEnabled: true },
})

let mayDrawAt = 0

function drawFrame(now: number): void {
  // The next frame is requested before any early return, so the loop survives frames in which the
  // canvas is missing, nothing is selected or the pause is not over. Just a cancel ends it.
  frame = requestAnimationFrame(drawFrame)
  const canvas = document.getElementById('pkPvwLiveCanvas') as HTMLCanvasElement | null
  const ctx = canvas?.getContext('2d')
  // Half of the time stays for what is on air.
  if (!canvas || !ctx || !preview?.selected || now < mayDrawAt) return
  const startedAt = performance.now()
  const stage = { ground: getEffectiveProgramScene(state), live: streamWithStyles(), samples }
  drawPackItem(ctx, canvas.width, canvas.height, preview.selected, now / 1000, stage)
  // The pause is as long as the drawing took: a draw of 10 ms in the frame at 1000 sets this to
  // 1020, so a frame at 1016 is skipped and one at 1033 draws. Slow items thus get fewer frames
  // and do not take more of the time.
  mayDrawAt = now + 2 * (performance.now() - startedAt)
}

function closePackPreview(): void {
  cancelAnimationFrame(frame)
  preview = undefined
  hideModal(ID)
}

async function installOne(): Promise<void> {
  if (!preview?.selected) return
  // Both are taken out before the wait, because the operator may select another item or close the
  // dialog while the installation runs.
  const { pack, selected } = preview
  // No pack id or date is passed here, unlike in `installAll`, since one item is not the whole
  // pack.
  const { isKept } = await installPack(packOfItem(selected, pack))
  showAlert(isKept ? `✅ "${selected.data.name}" importado en tu estudio.` : NOT_KEPT)
}

async function installAll(): Promise<void> {
  if (!preview) return
  const { pack, entry } = preview
  // Closing clears `preview`, so the pack and its entry have to be read before this. It also ends
  // the drawing before the installation begins.
  closePackPreview()
  const installed = await installPack(pack, entry.id, entry.updatedAt)
  showAlert(installed.isKept ? `✅ Pack instalado completo (${sumOf(installed)} elementos).` : NOT_KEPT)
}

function select(selected: PackItem): void {
  if (!preview) return
  // A copy with the new selection, held in a constant so that the template drawn by `redrawModal`
  // does not depend on the variable, which may have been cleared by then.
  const shown = { ...preview, selected }
  preview = shown
  redrawModal(ID, () => content(shown))
}

const line = (item: PackItem, isSelected: boolean) => html`
  <button
    class=${classMap({ 'row-button': true, active: isSelected })}
    aria-pressed=${isSelected}
    @click=${() => select(item)}
  >
    ${signed(itemSigns[item.kind], item.data.name)}
  </button>
`

/**
 * The active row is found by identity, so `selected` has to be one of the objects in `items` and
 * not a copy. Title and category come from the pack where it has them, else from the catalogue
 * entry.
 */
const content = ({ pack, entry, items, selected }: Preview) => html`
  <div class="pack-preview">
    <header class="section-head">
      <span class="pack-category" id="pkPvwCategoryBadge">${pack.category || entry.category}</span>
      <h2 id="pkPvwTitleLbl">${pack.title || entry.title || 'Vista Previa'}</h2>
      <button class="btn quiet" id="closePackPreviewModalBtn" @click=${closePackPreview}>${label('✕ Cerrar')}</button>
    </header>
    <div class="pack-items">
      <h3>${label('📋 CONTENIDO DEL PACK (Clic para ver en vivo):')}</h3>
      <div id="pkPvwItemsList">${items.map((item) => line(item, item === selected))}</div>
    </div>
    <canvas id="pkPvwLiveCanvas" width="960" height="540"></canvas>
    <footer class="dialog-buttons">
      <b id="pkPvwSelectedNameLbl">${selected?.data.name ?? 'Seleccioná un ítem'}</b>
      <button class="btn" id="pkPvwInstallSingleBtn" ?disabled=${!selected} @click=${pressOnce(installOne)}>
        ${label('＋ Importar Solo Este Ítem')}
      </button>
      <button class="btn btn-primary" id="pkPvwInstallAllBtn" @click=${pressOnce(installAll)}>
        ${label('⬇ Instalar Pack Completo')}
      </button>
    </footer>
  </div>
`

/** Shows all that a pack holds, moving, to the operator alone. */
export function openPackLivePreviewModal(pack: StylePack, entry: PackCatalogEntry): void {
  // The first item is selected at once, so the canvas has something to show. For an empty pack
  // `items[0]` is undefined.
  const items = itemsIn(pack)
  preview = { pack, entry, items, selected: items[0] }
  showModal(ID, content(preview), closePackPreview).classList.add('wide-dialog')
  // The dialog's elements may still be there from an earlier pack, with the list scrolled down.
  element('pkPvwItemsList').scrollTop = 0
  // Opening a second pack without closing the first would otherwise leave two loops running, of
  // which just the later could be cancelled.
  cancelAnimationFrame(frame)
  frame = requestAnimationFrame(drawFrame)
}
