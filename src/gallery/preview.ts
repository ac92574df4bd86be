/*
 * Shows a pack in a modal dialog and draws its selected item on a canvas. Opening loads the pack,
 * builds the `preview` state, renders it with lit-html and then shows the dialog; a press on an
 * item replaces the state and renders again. Drawing a frame only reads that state, so nothing is
 * drawn while `preview` is undefined. Opening and closing take turns from one `openOrClose`, which
 * tells a load that finishes late that it is out of date.
 */
import { html, render } from 'lit-html'
import { newestOnly } from '#model/basics/newest'
import { nothingShown } from '#model/desk/shown-state'
import { itemSigns, itemsIn, type PackItem } from '#model/packs/pack'
import { type PackCatalogEntry, packAddress } from '#model/packs/pack-catalogue'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { drawPackItem, type PackStage } from '#program/pack-picture'
import { getPackFullJson } from './packs'

interface Preview {
  entry: PackCatalogEntry
  items: readonly PackItem[]
  selected?: PackItem
  stage: PackStage
}

const samples: PackStage['samples'] = {
  style: { text: 'TODO LO QUE HICISTE\nCANTA CON NOSOTROS', reference: 'Apocalipsis 15:3' },
  stream: { text: 'ZÓCALO LOWER THIRD BROADCAST EN VIVO', reference: 'Salmos 23:1' },
}

const usualGround = DEFAULT_PRESETS.find(({ id }) => id === 'ref_dark_silk_water') ?? nothingShown().programScene

let preview: Preview | undefined
const openOrClose = newestOnly()

const dialog = () => document.getElementById('pvwModal') as HTMLDialogElement

export const isPreviewOpen = (): boolean => preview !== undefined

export function closePreview(): void {
  preview = undefined
  // Takes a turn of its own, so a pack still loading at this moment doesn't open afterwards.
  openOrClose()
  dialog().close()
}

function select(selected: PackItem): void {
  if (!preview) return
  preview = { ...preview, selected }
  draw(preview)
}

/**
 * The pressed button is found by identity, so `selected` must be one of the objects in `items`,
 * not a copy.
 */
const content = ({ entry, items, selected }: Preview) => html`
  <header>
    <span class="tag" id="mCatTag">${entry.category}</span>
    <h2 id="mTitle">${entry.title}</h2>
    <button @click=${closePreview}>✕ Cerrar</button>
  </header>
  <div id="mItemsList">
    ${items.map(
      (item) => html`
        <button aria-pressed=${item === selected} @click=${() => select(item)}>
          ${itemSigns[item.kind]} ${item.data.name}
        </button>
      `,
    )}
  </div>
  <canvas id="mLiveCanvas" width="960" height="540"></canvas>
  <footer>
    <b id="mSelLabel">${selected ? `${itemSigns[selected.kind]} ${selected.data.name}` : 'Ítem seleccionado'}</b>
    <a class="main" id="mDownloadBtn" href=${packAddress(entry, '.')} download=${entry.filename}>
      ⬇ Descargar Pack Completo (.zolvapack.json)
    </a>
  </footer>
`

const draw = (shown: Preview) => render(content(shown), dialog())

/** Shows all that a pack holds. Of several that are on their way, the last one asked for opens. */
export async function openPackModal(entry: PackCatalogEntry): Promise<void> {
  const isNewest = openOrClose()
  // A failed load counts as no pack, and what stood before stays as it is.
  const pack = await getPackFullJson(entry).catch(() => undefined)
  if (!pack || !isNewest()) return
  const items = itemsIn(pack)
  const ground = pack.presets[0] ?? usualGround
  // A pack without items leaves `selected` undefined: the label shows its placeholder text and
  // nothing is drawn on the canvas.
  preview = { entry, items, selected: items[0], stage: { ground, live: nothingShown(), samples } }
  draw(preview)
  dialog().showModal()
}

export function drawPreview(time: number): void {
  const canvas = document.getElementById('mLiveCanvas') as HTMLCanvasElement | null
  const ctx = canvas?.getContext('2d')
  if (canvas && ctx && preview?.selected)
    drawPackItem(ctx, canvas.width, canvas.height, preview.selected, time, preview.stage)
}
