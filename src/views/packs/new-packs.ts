import { html, nothing } from 'lit-html'
import { fetchPackCatalogue, newOnlinePacks } from '#library/packs/online-packs'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { label } from '#ui/controls/label'
import { keepDrawn } from '#ui/frame/keep-drawn'
import './packs.css'
import { openPacksModal } from './store-dialog'

/** Milliseconds after the start: the desk itself comes first. */
const SOON = 2400

/** The most that were told since the page was loaded. */
let told = 0
let isShown = false

function tellNews(): void {
  const count = newOnlinePacks()
  if (count === 0) isShown = false
  if (count <= told) return
  told = count
  isShown = true
  showStatusHint(`🌐 Hay ${count} paquete(s) nuevo(s) disponible(s) en Galería Online para importar.`)
}

function hide(): void {
  isShown = false
  raise('packs')
}

function view(): void {
  hide()
  openPacksModal()
}

const toast = () =>
  isShown
    ? html`
        <aside id="zolvaNewPacksMobileToast" role="status">
          <output>${told}</output>
          <p><b>${label('🌐 Novedades en Galería Online')}</b>Tenés ${told} recurso(s) nuevo(s) sin ver.</p>
          <button class="btn small btn-primary" id="toastOpenGalleryNowBtn" @click=${view}>Ver</button>
          <button class="btn quiet square" id="toastDismissGalleryBtn" aria-label="Cerrar" @click=${hide}>✕</button>
        </aside>
      `
    : nothing

/** Tells of packs that the operator has not seen yet. */
export function mountNewPacksToast(root: HTMLElement): void {
  on('packs', tellNews)
  keepDrawn(root, 'packs', toast)
  // Without internet there is no news.
  if (!state.IS_COMPANION_CONTROL_WIN) setTimeout(() => fetchPackCatalogue().catch(() => undefined), SOON)
}
