/*
 * Draws the dialog in which Bible files are searched for, ticked and downloaded. Its state lives
 * in module variables, and a change to them is followed by draw, which renders the content from
 * them anew. The scan and the two kinds of download run independently, each blocking only its own
 * button. The two fields for a link are the exception: their text is read from the document when
 * the download starts.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { type BibleCatalogEntry, bibleRepository, PUBLIC_DOMAIN_BIBLES } from '#library/bible/catalogue'
import { downloadBibleLink, downloadBibles } from '#library/bible/install'
import { scanBibleRepository } from '#library/bible/scan-repository'
import { isVersionInstalledFull } from '#library/bible/verse-table'
import { finder } from '#model/basics/finder'
import { textTo } from '#ui/controls/typed'
import { showAlert } from '#ui/dialogs/messages'
import { hideModal, redrawModal, showModal } from '#ui/dialogs/modal'
import { emptyState } from '#ui/lists/empty-state'
import { askToReplace, downloadedMessage, linkMessage } from './install-messages'

const ID = 'githubBibleModal'
const SCAN = '🔍 Buscar en GitHub'

/**
 * The cards and the download both look here. A scan starts from this list and puts its result in
 * place of it, while the button for the public domain brings the first list back.
 */
let githubBibleCatalog: readonly BibleCatalogEntry[] = PUBLIC_DOMAIN_BIBLES
/**
 * Holds file names and not entries, so a tick outlasts a scan that brings new entry objects. The
 * set is replaced and not changed in place.
 */
let ghSelectedFiles: ReadonlySet<string> = new Set()
let filter = ''
let scanLabel = SCAN
let isScanning = false
/** Which of the two downloads run. */
const running = new Set<'files' | 'link'>()
/**
 * Shared by both downloads: the one that reported last is on show. Undefined takes the block away.
 */
let progress: { text: string; percent: number } | undefined

/**
 * The content is defined further down, which works because draw is first called after the module
 * has loaded.
 */
const draw = (): void => redrawModal(ID, content)

function tell(text: string, percent: number): void {
  // One file of three gives 33.33 and is shown as 33.
  progress = { text, percent: Math.round(percent) }
  draw()
}

/**
 * Replaces the whole selection, so an empty list clears it.
 */
function select(files: Iterable<string>): void {
  ghSelectedFiles = new Set(files)
  draw()
}

/**
 * A new tick goes to the end, and the files are handed to the download in that order.
 */
const toggle = (file: string) =>
  select(ghSelectedFiles.has(file) ? [...ghSelectedFiles].filter((each) => each !== file) : [...ghSelectedFiles, file])

async function scan(): Promise<void> {
  isScanning = true
  scanLabel = '⏳ Consultando GitHub...'
  draw()
  // Kept to tell the gain: a list that grows from 12 to 40 reads "+28 encontradas (40)".
  const before = githubBibleCatalog.length
  try {
    githubBibleCatalog = await scanBibleRepository(githubBibleCatalog)
    scanLabel = `✅ +${githubBibleCatalog.length - before} encontradas (${githubBibleCatalog.length})`
  } catch (error) {
    console.warn('The repository cannot be listed:', error)
    // The list is still the old one, since the failed call never reached the assignment. The first
    // label invites another try.
    scanLabel = SCAN
    showAlert(
      'No se pudo listar la API de GitHub en este momento (posible límite de consultas por hora), pero podés descargar cualquiera de la lista o pegar el link directo abajo.',
    )
  }
  // Reached after a failure too, because the catch lets nothing through. Without it the button
  // would stay disabled.
  isScanning = false
  draw()
}

/** Runs one download; its progress stays to be read for a moment. */
async function run(kind: 'files' | 'link', download: () => Promise<string>): Promise<void> {
  // Blocks only the button of this kind, so a link can be imported while ticked files are still on
  // their way.
  running.add(kind)
  draw()
  const message = await download()
  // Comes before the alert, so the button is already free when the message appears.
  running.delete(kind)
  draw()
  showAlert(message)
  setTimeout(() => {
    // If a download is running when the time is up, its progress must stay, and clearing it is
    // left to the timer of that run.
    if (running.size === 0) progress = undefined
    draw()
  }, 1200)
}

function downloadSelected(): void {
  // A ticked file without an entry in the present list is dropped, since flatMap makes nothing of
  // the empty array.
  const entries = [...ghSelectedFiles].flatMap((file) => githubBibleCatalog.find((entry) => entry.file === file) ?? [])
  if (entries.length === 0) {
    showAlert('Marcá al menos una versión de la lista para descargar.')
    return
  }
  // With four files, the report that two are done and a third is named reads "(3/4)" and 50
  // percent. A report without a name announces the saving.
  run('files', async () =>
    downloadedMessage(
      await downloadBibles(entries, askToReplace, ({ done, total, name }) =>
        tell(
          name ? `⬇ Descargando (${done + 1}/${total}): ${name}...` : '💾 Guardando base completa en la base local...',
          (100 * done) / total,
        ),
      ),
    ),
  )
}

const textOfField = (id: string) => (document.getElementById(id) as HTMLInputElement).value.trim()

function downloadLink(): void {
  const link = textOfField('ghCustomUrlInput')
  if (!link) {
    showAlert(`Pegá un link de GitHub a un archivo .xml o .json (por ej. ${bibleRepository.files}SpanishBible.xml).`)
    return
  }
  // This download reports no steps, so the bar stands half way until it has ended.
  tell('⬇ Descargando desde link de GitHub...', 50)
  // The abbreviation is read while the click is still being handled, because run calls this
  // function before it waits for anything.
  run('link', async () =>
    linkMessage(await downloadBibleLink(link, textOfField('ghCustomVerCodeInput').toUpperCase(), askToReplace)),
  )
}

const card = ({ code, lang, label, file }: BibleCatalogEntry) => {
  // Bound as a property below: once somebody has clicked the box, the attribute would no longer
  // change it, and "Limpiar" would leave the tick standing.
  const isTicked = ghSelectedFiles.has(file)
  // Changes only the look and the label. An installed version can be ticked and downloaded again.
  const isInstalled = isVersionInstalledFull(code)
  return html`
    <label class=${classMap({ 'bible-card': true, selected: isTicked, installed: isInstalled })}>
      <input type="checkbox" .checked=${isTicked} @change=${() => toggle(file)} />
      <b>${code}</b> <small>${isInstalled ? '✓ Instalada' : lang}</small>
      <span title=${label}>${label}</span>
      <code>${file}</code>
    </label>
  `
}

/**
 * The filter narrows what is seen and not what is chosen: a ticked file that it hides is still
 * downloaded.
 */
function cards() {
  const isFound = finder(filter)
  const shown = githubBibleCatalog.filter(({ code, lang, label, file }) => isFound(code, lang, label, file))
  if (shown.length > 0) return shown.map(card)
  return emptyState(html`
    Escribí arriba el nombre o sigla que buscás y tocá <b>🔍 Buscar en GitHub</b>, pulsá <b>📜 Dominio Público</b> para
    ver traducciones libres, o pegá abajo un link directo XML/JSON.
  `)
}

/**
 * Counts the hidden ticks too, so the number may exceed the ticks in sight.
 */
const selectedCount = () =>
  ghSelectedFiles.size > 0
    ? `✅ ${ghSelectedFiles.size} versión(es) seleccionada(s) para descargar`
    : 'Seleccioná una o varias versiones para descargar'

const progressBlock = () =>
  progress
    ? html`
        <div id="ghDownloadProgressWrap">
          <span id="ghDownloadStatusText">${progress.text}</span>
          <span id="ghDownloadPctText">${progress.percent}%</span>
          <progress id="ghDownloadProgressBar" max="100" value=${progress.percent}></progress>
        </div>
      `
    : nothing

/**
 * The text fields have no bound value, so a redraw for each report of progress leaves alone what
 * somebody is typing.
 */
const content = () => html`
  <div class="bible-catalogue">
    <header class="section-head">
      <h1 class="dialog-title">🔍 Buscador de Archivos Bíblicos en GitHub & Enlaces Externos</h1>
      <button class="btn quiet square" id="closeGithubBibleModalBtn" aria-label="Cerrar" @click=${() => hideModal(ID)}>
        ✕
      </button>
    </header>
    <p>
      Buscá archivos XML (Zefania / OpenSong) públicos en GitHub o pegá cualquier enlace propio para guardarlo offline en
      tu PC.
    </p>
    <p>
      <b>⚖️ Aviso de Derechos de Autor:</b> este programa no aloja ni incluye traducciones con derechos reservados, solo
      las de dominio público como la Reina-Valera 1909. Esta herramienta consulta la API pública de GitHub o importa
      enlaces externos bajo tu exclusiva responsabilidad y licencia.
    </p>
    <div class="toolbar">
      <input
        class="field"
        id="ghBibleFilterInput"
        type="search"
        placeholder="🔍 Escribí qué archivo XML querés buscar en GitHub (ej: Reina Valera 1909, Spanish XML, KJV...)"
        @input=${textTo((text) => {
          filter = text
          draw()
        })}
      />
      <button
        class="btn"
        id="ghScanRepoLiveBtn"
        title="Buscar repositorios y archivos XML compatibles en GitHub"
        ?disabled=${isScanning}
        @click=${scan}
      >
        ${scanLabel}
      </button>
      <button
        class="btn"
        id="ghSelectRecommendedEsBtn"
        title="Ver traducciones libres en Dominio Público (RV1909 / KJV / WEB)"
        @click=${() => {
          githubBibleCatalog = PUBLIC_DOMAIN_BIBLES
          select(['SpanishBible.xml'])
        }}
      >
        📜 Dominio Público
      </button>
      <button class="btn quiet" id="ghClearSelectionBtn" @click=${() => select([])}>Limpiar</button>
    </div>
    <div class="bible-cards" id="ghBibleVersionsList">${cards()}</div>
    <p>🔗 Importar desde cualquier URL directa (.xml / .json):</p>
    <div class="toolbar">
      <input class="field" id="ghCustomUrlInput" type="url" placeholder="https://…/archivo_biblia.xml" />
      <input class="field" id="ghCustomVerCodeInput" placeholder="Sigla (ej: RV09)" />
      <button class="btn" id="ghDownloadCustomUrlBtn" ?disabled=${running.has('link')} @click=${downloadLink}>
        ⬇ Importar URL
      </button>
    </div>
    ${progressBlock()}
    <footer class="dialog-buttons">
      <span id="ghSelectedCountLabel">${selectedCount()}</span>
      <button class="btn" id="cancelGithubBibleModalBtn" @click=${() => hideModal(ID)}>Cerrar</button>
      <button
        class="btn btn-primary"
        id="confirmDownloadGithubBiblesBtn"
        ?disabled=${running.has('files')}
        @click=${downloadSelected}
      >
        ⬇ Importar Seleccionados
      </button>
    </footer>
  </div>
`

/** Closed, it goes on downloading, and remembers what was ticked. */
export const openCatalogue = (): void => void showModal(ID, content(), () => hideModal(ID))
