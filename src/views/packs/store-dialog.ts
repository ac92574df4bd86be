/*
 * Runs the dialog in which packs from an online catalogue are browsed, previewed and installed,
 * with a second tab for exporting. Filter, tab, status and button texts live in module variables,
 * and the drawn regions read them afresh, so whatever changes one of them has to raise 'packs'
 * afterwards. openPacksModal is the way in: it shows the frame, mounts the regions on the first
 * opening and starts a fetch. That fetch takes the status from 'asking' to 'here' or 'failed',
 * which decides between cards and an explanation.
 */
import { html, nothing } from 'lit-html'
import {
  fetchPackCatalogue,
  fetchSingleOnlinePackJson,
  onlineCreator,
  packCatalogue,
  packServer,
} from '#library/packs/online-packs'
import { markAllOnlinePacksSeenNow } from '#library/packs/pack-stamps'
import { installPack, sumOf } from '#live/packs/install-pack'
import { newestOnly } from '#model/basics/newest'
import { reasonOf } from '#model/basics/reason-of'
import { type PackCatalogEntry, type PackFilter, packFilters, packsOfKind } from '#model/packs/pack-catalogue'
import { raise } from '#state/hub'
import { choice, tabs } from '#ui/controls/choice'
import { fileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { NOT_KEPT, showAlert } from '#ui/dialogs/messages'
import { hideModal, showModal } from '#ui/dialogs/modal'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { exportTab, populateExportZolvapackCheckboxes } from './export-tab'
import { installPackFiles } from './local-import'
import { packCard } from './pack-card'
import './packs.css'
import { openPackLivePreviewModal } from './preview-dialog'

const ID = 'onlinePacksStoreModal'

let filter: PackFilter = 'all'
/**
 * Outlives closing: openPacksModal sets the filter anew but leaves the tab, so the store comes
 * back on the tab last shown.
 */
let tab: 'browse' | 'export' = 'browse'
/**
 * Cards are shown under 'here' only, so a refresh that is running or has failed also hides the
 * packs of an earlier answer.
 */
let status: 'asking' | 'failed' | 'here' = 'asking'
/** What the button of a card says while its pack is on its way, and after. */
const progress = new Map<string, string>()

/**
 * A dialog that was never made counts as closed. Asked again after each wait, since the user may
 * have closed the store in the meantime.
 */
const isOpen = () => (document.getElementById(ID) as HTMLDialogElement | null)?.open ?? false

/**
 * Writing to the map changes nothing on the page by itself; the raise makes the cards read their
 * text again.
 */
function tell(id: string, text: string): void {
  progress.set(id, text)
  raise('packs')
}

/**
 * Failures end in the catch and are not passed on, so the click handler can leave the promise
 * alone. The final text stays on the button until the next catalogue fetch clears the map.
 */
async function install(entry: PackCatalogEntry): Promise<void> {
  tell(entry.id, '⏳ Bajando...')
  try {
    const installed = await installPack(await fetchSingleOnlinePackJson(entry), entry.id, entry.updatedAt)
    // A pack that was installed but not kept counts as a failure: throwing sends it down the same
    // path as a broken download, to the retry text and the alert.
    if (!installed.isKept) throw new Error(NOT_KEPT)
    tell(entry.id, `✅ Instalado (${sumOf(installed)})`)
  } catch (error) {
    tell(entry.id, '❌ Reintentar')
    showAlert(`No se pudo descargar el pack: ${reasonOf(error)}`)
  }
}

const askForPack = newestOnly()

/** Of several packs that are on their way, the last one clicked is shown. */
async function preview(entry: PackCatalogEntry): Promise<void> {
  // Has to be taken before the wait. If A is clicked and then B, and A arrives last, A's check
  // says no and its pack is dropped.
  const isNewest = askForPack()
  try {
    const pack = await fetchSingleOnlinePackJson(entry)
    // A pack that arrives after the store was closed opens nothing. The alert below depends on the
    // newest click only.
    if (isNewest() && isOpen()) openPackLivePreviewModal(pack, entry)
  } catch (error) {
    if (isNewest()) showAlert(`No se pudo cargar la vista previa: ${reasonOf(error)}`)
  }
}

/**
 * Marks the whole catalogue, whatever the filter hides, but only while the dialog is open: a fetch
 * that ends after closing leaves the new packs unseen.
 */
const markSeen = () => isOpen() && markAllOnlinePacksSeenNow(packCatalogue())

/**
 * Clearing the texts gives each button its first wording back; an install still under way writes
 * its result again when it ends. A failed request becomes a status instead of a rejection, so
 * callers need not wait or catch.
 */
export async function fetchAndRenderOnlinePacksCatalog(): Promise<void> {
  status = 'asking'
  progress.clear()
  raise('packs')
  try {
    await fetchPackCatalogue()
    status = 'here'
    // Comes before the last raise, so that listeners find the marks already set.
    markSeen()
  } catch (error) {
    console.warn('The packs cannot be listed:', error)
    status = 'failed'
  }
  raise('packs')
}

function choose(chosen: PackFilter): void {
  filter = chosen
  markSeen()
  raise('packs')
}

function show(chosen: typeof tab): void {
  tab = chosen
  // The checkboxes are filled before the raise below reveals their pane.
  if (tab === 'export') populateExportZolvapackCheckboxes()
  raise('packs')
}

const shownPacks = () => (status === 'here' ? packsOfKind(packCatalogue(), filter) : [])

/**
 * The order matters: an empty catalogue means something only once the server has answered. With 12
 * packs and none of the chosen kind, the first three tests pass by and the last text is shown.
 */
function whyEmpty() {
  if (status === 'asking') return emptyState('⏳ Buscando paquetes disponibles en el servidor...')
  if (status === 'failed')
    return emptyState(html`
      No se pudo conectar con ${packServer()}/api.php?action=packs_list.<br />
      Sin internet también podés instalar un pack: usá "📂 Instalar archivo .zolvapack.json", arriba a la derecha.
    `)
  if (packCatalogue().length === 0)
    return emptyState(`Conectado a ${packServer()}, pero la carpeta /packs/ está vacía.`)
  return emptyState(
    'No hay paquetes en esta categoría todavía. Podés hacer y publicar uno en el Creador Online, arriba en esta ventana.',
  )
}

/**
 * Gives back a handler, so the window opens on the click and not while the toolbar is being drawn.
 */
const openPage = (address: string) => () => void window.open(address)

const head = () => html`
  <header class="section-head">
    <h2>${label('🌐 Galería Online de Packs Zolva & Creador de Paquetes (.zolvapack.json)')}</h2>
    ${fileButton({
      id: 'importLocalZolvapackInput',
      text: '📂 Instalar archivo .zolvapack.json',
      title: 'Instalar packs que ya están en esta PC',
      look: 'btn small',
      accept: '.json',
      isForMany: true,
      take: installPackFiles,
    })}
    <button class="btn quiet square" id="closeOnlinePacksModalBtn" aria-label="Cerrar" @click=${() => hideModal(ID)}>✕</button>
  </header>
  ${tabs({
    name: 'Packs',
    attribute: 'data-packs-tab',
    alternatives: [
      ['browse', '☁️ 1. Explorar & Descargar de la Web'],
      ['export', '📦 2. Crear / Exportar Pack para subir a `/packs/`'],
    ],
    chosen: tab,
    choose: show,
  })}
`

/**
 * The count compares the filter with the whole, such as "3 de 12 paquetes", and stays blank until
 * a catalogue is here.
 */
const tools = () => html`
  ${choice({ name: 'Categoría', attribute: 'data-packs-filter', alternatives: packFilters, chosen: filter, choose })}
  <span id="onlinePacksSummaryLbl">
    ${status === 'here' ? `${shownPacks().length} de ${packCatalogue().length} paquetes` : nothing}
  </span>
  <button class="btn small" id="refreshOnlinePacksBtn" @click=${fetchAndRenderOnlinePacksCatalog}>
    ${label('🔄 Buscar Nuevos')}
  </button>
  <button class="btn small" id="openOnlineWebCreatorBtn" @click=${openPage(onlineCreator())}>
    ${label('🎨 Creador Online ↗')}
  </button>
  <button class="btn small" id="openWebStoreInBrowserBtn" @click=${openPage(`${packServer()}/`)}>
    ${label('🌐 Portal Web ↗')}
  </button>
`

/**
 * Made once and free of state: its empty containers are filled by mount(), which finds them by id.
 */
const frame = html`
  <div class="pack-store">
    <div id="onlinePacksHead"></div>
    <p>
      Descargá fondos, overlays, estilos de texto y zócalos para la transmisión, o armá un pack con lo tuyo para
      compartirlo.
    </p>
    <div id="packsSubBrowsePane">
      <div class="toolbar" id="onlinePacksFilterStrip"></div>
      <div class="card-grid" id="onlinePacksGridContainer"></div>
    </div>
    <div id="packsSubExportPane">${exportTab}</div>
  </div>
`

/**
 * Given to the grid for the gestures that the store does not answer.
 */
const stays = () => undefined

/**
 * Needs the frame in the document, since it looks its containers up by id, and is meant to run
 * once for each dialog made.
 */
function mount(): void {
  // Drawing the head also switches the panes, so both follow the tab on the same raise.
  keepDrawn(element('onlinePacksHead'), 'packs', () => {
    element('packsSubBrowsePane').hidden = tab !== 'browse'
    element('packsSubExportPane').hidden = tab !== 'export'
    return head()
  })
  keepDrawn(element('onlinePacksFilterStrip'), 'packs', tools)
  // Looks in the catalogue at the time of the click; an id that a refresh has removed finds
  // nothing, and the click is ignored.
  const find = (id: string) => packCatalogue().find((entry) => entry.id === id)
  cardGrid(element('onlinePacksGridContainer'), ['packs'], {
    items: shownPacks,
    card: (entry) =>
      packCard(entry, {
        progress: progress.get(entry.id),
        preview: () => preview(entry),
        install: () => install(entry),
      }),
    empty: whyEmpty,
    click(id) {
      const entry = find(id)
      if (entry) preview(entry)
    },
    doubleClick: stays,
    openMenu: stays,
    move: stays,
  })
}

/** Opens the store with the packs of one kind. */
export function openPacksModal(chosen: PackFilter = 'all'): void {
  filter = chosen
  // Must be asked before showModal puts the dialog into the document, or the regions would never
  // be mounted.
  const isNew = !document.getElementById(ID)
  showModal(ID, frame, () => hideModal(ID)).classList.add('wide-dialog')
  if (isNew) mount()
  // show() does this on a change of tab, but here the tab may still be 'export' from an earlier
  // visit.
  if (tab === 'export') populateExportZolvapackCheckboxes()
  // Not awaited: the dialog appears at once with its searching text and fills when the answer
  // comes.
  fetchAndRenderOnlinePacksCatalog()
}
