/*
 * Shows the packs of a relay as a page of cards that can be filtered, previewed and downloaded.
 * The state lives in module variables that nothing watches, so whatever changes the catalogue, the
 * filter or the failure has to call `draw` afterwards. `draw` renders the page and starts loading
 * a pack for each new canvas. Separately, one endless animation loop moves either the open preview
 * or the card under the pointer.
 */
import { html, nothing, render } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { page } from '#draw/page'
import { loadTypeFamilies } from '#draw/type-families'
import { relay } from '#model/control/control-records'
import type { StylePack } from '#model/packs/pack'
import {
  type PackCatalogEntry,
  type PackCounts,
  type PackFilter,
  packAddress,
  packFilters,
  packsOfKind,
} from '#model/packs/pack-catalogue'
import { drawPackCard, drawPackPalette } from '#program/pack-picture'
import './gallery.css'
import { fetchCatalogue, getPackFullJson } from './packs'
import { closePreview, drawPreview, isPreviewOpen, openPackModal } from './preview'

let catalogue: readonly PackCatalogEntry[] | undefined
let hasFailed = false
let filter: PackFilter = 'all'

interface Card {
  canvas: HTMLCanvasElement
  pack: StylePack
}

/** The card under the pointer: the only one that moves. */
let hovered: Card | undefined

function drawCard({ canvas, pack }: Card, time?: number): void {
  const ctx = canvas.getContext('2d')
  if (ctx) drawPackCard(ctx, canvas.width, canvas.height, pack, time)
}

/**
 * Holds a canvas only once its pack has come and been drawn. Until then hovering finds nothing
 * here, and the card keeps its palette picture.
 */
const cards = new WeakMap<Element, Card>()

async function fillCard(canvas: HTMLCanvasElement, entry: PackCatalogEntry): Promise<void> {
  const ctx = canvas.getContext('2d')
  if (ctx) drawPackPalette(ctx, canvas.width, canvas.height, entry)
  try {
    const card = { canvas, pack: await getPackFullJson(entry) }
    drawCard(card)
    // Comes after the first drawing on purpose: if that throws, the card stays out of the map and
    // the loop cannot meet the same error in every frame.
    cards.set(canvas, card)
  } catch (error) {
    console.warn(`The pack "${entry.title}" did not come:`, error)
  }
}

/**
 * Parts that do not apply become `false` and are filtered out: 2 presets, no text themes and a
 * stream style give "🌌 2 Fondos 📡 Stream".
 */
const countsLine = ({ presets, textThemes, hasStreamStyle }: PackCounts) =>
  [presets > 0 && `🌌 ${presets} Fondos`, textThemes > 0 && `🔤 ${textThemes} Estilos`, hasStreamStyle && '📡 Stream']
    .filter(Boolean)
    .join(' ')

/**
 * `pointerenter` does not bubble, so its target is the button, and the canvas is looked up inside
 * it. Texts of a pack are bound as text, so markup in them is shown and not run. `data-pack` lets
 * `draw` find the entry for a canvas.
 */
const cardOf = (entry: PackCatalogEntry) => html`
  <article>
    <button
      class="thumbnail"
      title="Clic para abrir Vista Previa Interactiva a 60 FPS · Pasá el mouse para animar"
      @click=${() => openPackModal(entry)}
      @pointerenter=${({ target }: Event) => {
        hovered = cards.get((target as Element).querySelector('canvas') as Element)
      }}
      @pointerleave=${() => {
        hovered = undefined
      }}
    >
      <canvas width="384" height="216" data-pack=${entry.id}></canvas>
      <span class="tag">👁 Ver en Vivo</span>
    </button>
    <p class="about"><span class="tag">${entry.category}</span> ${countsLine(entry.counts)}</p>
    <h3>${entry.title}</h3>
    <p>${entry.description}</p>
    <footer>
      <button @click=${() => openPackModal(entry)}>👁 Previa</button>
      ${
        entry.url
          ? html`<a class="main" href=${packAddress(entry, '.')} download=${entry.filename}>⬇ Descargar</a>`
          : nothing
      }
    </footer>
  </article>
`

/**
 * Failure is asked about first, because the catalogue is then still undefined and the page would
 * seem to load for ever. Keying the cards by id ties each canvas to its pack: without it, a change
 * of filter could hand a painted canvas to another pack, and `filled` would keep it from being
 * painted again.
 */
function grid() {
  if (hasFailed)
    return html`<p class="failed">
      No se pudo leer la lista de packs. Para ver las miniaturas en vivo de la carpeta /packs/, subí el paquete completo a
      un hosting con PHP o abrí esta página desde el servidor que los ofrece.
    </p>`
  if (!catalogue) return html`<p>Cargando galería visual...</p>`
  const shown = packsOfKind(catalogue, filter)
  return shown.length > 0 ? repeat(shown, ({ id }) => id, cardOf) : html`<p>No hay paquetes en esta categoría.</p>`
}

const links = [
  [`${relay.baseUrl}/canciones.html`, '🎼 Editor de Canciones'],
  [`${relay.baseUrl}/creador.html`, '🎨 Creador Online de Estilos y Fondos'],
  ['remoto.html', '📱 Control Remoto'],
  ['pasador.html', '📊 Pasador'],
  ['ujieres.html', '🚗 Ujieres'],
  ['kids.html', '🎒 Kids'],
] as const

const content = () => html`
  <header class="masthead">
    <span class="tag">ZOLVA VJ STUDIO v7.5 · PORTAL & GALERÍA EN VIVO</span>
    <h1>Galería de Packs con Vista Previa Real & Editores Online</h1>
    <p>Mirá cada fondo, estilo 3D o zócalo en movimiento antes de descargarlo.</p>
    <nav>${links.map(([address, name]) => html`<a href=${address}>${name}</a>`)}</nav>
  </header>
  <main>
    <h2>📦 Paquetes Visuales Disponibles</h2>
    <div id="catFilterPills">
      ${packFilters.map(
        ([value, name]) => html`
          <button data-filter=${value} aria-pressed=${value === filter} @click=${() => choose(value)}>${name}</button>
        `,
      )}
    </div>
    <div id="packsGrid">${grid()}</div>
  </main>
  <dialog id="pvwModal" @cancel=${closePreview}></dialog>
`

/**
 * Canvases whose loading has begun, noted before the pack arrives so that another `draw` in the
 * meantime does not load it twice. A card that a filter removed comes back with a new canvas and
 * is filled anew.
 */
const filled = new WeakSet<Element>()

function draw(): void {
  render(content(), document.body)
  for (const canvas of document.querySelectorAll<HTMLCanvasElement>('#packsGrid canvas')) {
    const entry = catalogue?.find(({ id }) => id === canvas.dataset.pack)
    if (!entry || filled.has(canvas)) continue
    filled.add(canvas)
    fillCard(canvas, entry)
  }
}

function choose(chosen: PackFilter): void {
  filter = chosen
  draw()
}

/**
 * Asks for the next frame before drawing, so an error in one picture does not end the loop. An
 * open preview goes first, and the hovered card stands still meanwhile. The browser gives
 * milliseconds, the drawings get seconds: 2500 becomes 2.5.
 */
function portalAnimLoop(now: number): void {
  requestAnimationFrame(portalAnimLoop)
  if (isPreviewOpen()) drawPreview(now / 1000)
  else if (hovered) drawCard(hovered, now / 1000)
}

/** The packs of a relay as a web page, for whoever has no desk at hand. */
export async function openGallery(): Promise<void> {
  page.hasStreamThemes = true
  draw()
  requestAnimationFrame(portalAnimLoop)
  // Texts are painted once, in the type family that is there by then.
  await loadTypeFamilies()
  try {
    catalogue = await fetchCatalogue()
  } catch (error) {
    console.warn('The packs cannot be listed:', error)
    hasFailed = true
  }
  // Runs after success and failure alike, replacing the loading text with the cards or the
  // explanation.
  draw()
}
