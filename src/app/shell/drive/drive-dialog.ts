/*
 * Draws the dialog for linking a Google account and copying the whole desk to or from Drive, and
 * runs what its buttons ask for. What the dialog remembers lives in module variables, which the
 * templates read together with the stored configuration and the link. Handlers change these and
 * then redraw, mostly through `tell`, which also sets the line of feedback. Uploads and downloads
 * both go through `carry`, which asks, locks the two transfer buttons, reports and unlocks. The
 * `drive` topic redraws the dialog as well.
 */
import { reasonOf } from '#model/basics/reason-of'
import './drive.css'
import { html, nothing } from 'lit-html'
import { editDriveCfg, loadDriveCfg } from '#control/drive/config'
import { driveLink, resolveEffectiveClientId, signIn, unlink } from '#control/drive/link'
import { setAutoSync, triggerAutoDriveSyncDebounced } from '#control/drive/sync'
import { downloadFullSnapshotFromDrive, uploadFullSnapshotToDrive } from '#control/drive/transfer'
import { BACKUP_FOLDER, CLIENT_ID_SUFFIX, google } from '#model/desk/google-drive'
import { on } from '#state/hub'
import { check } from '#ui/controls/check'
import { textTo } from '#ui/controls/typed'
import { askConfirm } from '#ui/dialogs/messages'
import { hideModal, redrawModal, showModal } from '#ui/dialogs/modal'
import { unsavedWork } from '../may-close'

const ID = 'zolvaDriveSyncModal'
/** Milliseconds for the operator to read why the console starts anew. */
const READING_TIME = 750

/**
 * Outlives the dialog: opened again, it still shows the last message.
 */
let feedback = ''
let isDrawerOpen = false
/** A transfer is under way: a second click asks for nothing new. */
let isBusy = false
/** What is typed and not yet used. */
let typedSpace: string | undefined
/**
 * Filled afresh whenever the drawer is opened, so a draft that was not saved is lost by closing
 * and opening it.
 */
let typedClientId = ''

function tell(text: string): void {
  feedback = text
  refreshDriveModalUI()
}

/**
 * A draft wins over the stored name even when it was emptied, because `??` passes on only what is
 * missing. "  Centro " gives "Centro", and an emptied field gives "Mi Iglesia", not the stored
 * name.
 */
const chosenSpace = () => (typedSpace ?? loadDriveCfg().churchSpace).trim() || 'Mi Iglesia'

/**
 * The ID is awaited before the drawer is shown, so that it opens with its field already filled.
 */
async function openDrawer(): Promise<void> {
  typedClientId = await resolveEffectiveClientId()
  isDrawerOpen = true
  refreshDriveModalUI()
}

function toggleDrawer(): void {
  if (!isDrawerOpen) return void openDrawer()
  isDrawerOpen = false
  refreshDriveModalUI()
}

/**
 * In the desktop app the ID goes to the bridge first, and a refusal leaves both the configuration
 * and the open drawer as they were. Without the bridge the answer is undefined, and the ID goes
 * into the configuration alone.
 */
async function saveClientId(): Promise<void> {
  const clientId = typedClientId.trim()
  const answer = await window.morvaneDesktop?.driveSaveBuiltInClientId(clientId)
  if (answer && !answer.ok) return tell(`❌ ${answer.error}`)
  editDriveCfg({ clientId })
  isDrawerOpen = false
  tell('✅ ID de aplicación guardado.')
}

async function connect(): Promise<void> {
  editDriveCfg({ churchSpace: chosenSpace() })
  // From here on the field shows the stored name again, which may be the trimmed one or the
  // default.
  typedSpace = undefined
  const clientId = await resolveEffectiveClientId()
  // Only the desktop app stops for a missing ID and opens the drawer to ask for it. Elsewhere
  // `signIn` gets whatever was resolved.
  if (!clientId && window.morvaneDesktop) {
    await openDrawer()
    return tell('⚙️ Configurá por única vez el Client ID de escritorio (ver COMO_CONFIGURAR_OAUTH_ZOLVA.txt).')
  }
  // Told before the wait, as signing in goes on in the browser and ends only when the operator is
  // done there.
  tell('⏳ Iniciá sesión con tu cuenta de Google en el navegador que se acaba de abrir...')
  const error = await signIn(clientId)
  if (error) return tell(`❌ ${error}`)
  tell('✅ Cuenta vinculada. Elegí tu primera acción (Subir esta PC o Bajar desde Drive).')
  triggerAutoDriveSyncDebounced()
}

/**
 * On success the empty text clears the feedback, and the redraw that comes with it brings the
 * account line up to date.
 */
async function disconnect(): Promise<void> {
  const error = await unlink()
  tell(error ? `❌ ${error}` : '')
}

/** Asks first, and tells how it went. */
async function carry(question: string, doing: string, transfer: () => Promise<unknown>, done: string) {
  // A no leaves everything as it was, the feedback too. The returned false keeps `pull` from
  // starting the console anew.
  if (!(await askConfirm(question))) return false
  // Set before `tell`, whose redraw then draws both transfer buttons disabled.
  isBusy = true
  tell(doing)
  try {
    await transfer()
    // Dropped only after success: when a transfer fails, the typed name still stands in the field
    // for another try.
    typedSpace = undefined
    tell(done)
    return true
  } catch (error) {
    tell(`❌ ${reasonOf(error)}`)
    return false
  } finally {
    // This runs after either return above. The last redraw by `tell` came while the buttons were
    // still locked, so it takes one more to free them.
    isBusy = false
    refreshDriveModalUI()
  }
}

/**
 * The name is read once, before the question: the space the operator agrees to is the one that is
 * sent, whatever is typed in the meantime.
 */
async function push(): Promise<void> {
  const churchSpace = chosenSpace()
  await carry(
    `¿Guardar todos los datos actuales de ESTA PC dentro de "Mi unidad / ${BACKUP_FOLDER}" reemplazando el backup de "${churchSpace}"?`,
    `⏳ Subiendo a 📁 ${BACKUP_FOLDER}...`,
    () => uploadFullSnapshotToDrive('Sincronización completa manual', { churchSpace, autoSync: true }),
    '✅ Sincronizado en Drive.',
  )
}

/**
 * What is unsaved is collected before the question, so that the operator reads it while a no is
 * still possible. With nothing unsaved the question stands alone.
 */
async function pull(): Promise<void> {
  const churchSpace = chosenSpace()
  const unsaved = await unsavedWork()
  const question = `¿Reemplazar los datos de ESTA PC con el backup de "${churchSpace}" guardado en "Mi unidad / ${BACKUP_FOLDER}"?`
  const isReplaced = await carry(
    unsaved ? `${question}\n\nEsto no está guardado y queda como está:\n${unsaved}` : question,
    `⏳ Descargando desde 📁 ${BACKUP_FOLDER}...`,
    () => downloadFullSnapshotFromDrive('Restauración desde Drive', { churchSpace, autoSync: true }),
    '✅ Datos actualizados. Recargando...',
  )
  // Reached with true only after a finished download. After a no or a failure the console runs on,
  // and without the desktop bridge the timer ends in nothing.
  if (isReplaced) setTimeout(() => window.morvaneDesktop?.startAnew(), READING_TIME)
}

/**
 * The drawer stays in the page and is only hidden. Typing fills the variable without a redraw; the
 * text is used when it is saved.
 */
const drawer = () => html`
  <div id="gdDevClientIdDrawer" ?hidden=${!isDrawerOpen}>
    <p>
      Para quien prepara el instalador: poné el identificador público de la aplicación en "oauth-config.json" antes de
      armarlo, y ningún usuario verá esto.
    </p>
    <div class="toolbar">
      <input
        class="field"
        id="gdDevClientIdInp"
        aria-label="Client ID"
        placeholder="1234567890-ejemplo${CLIENT_ID_SUFFIX}"
        .value=${typedClientId}
        @input=${textTo((text) => {
          typedClientId = text
        })}
      />
      <button class="btn" id="gdSaveDevCidBtn" @click=${saveClientId}>Guardar ID</button>
    </div>
  </div>
`

/**
 * The warning comes only for an account that is linked but cannot be kept, since the operator
 * would otherwise be surprised at the next start.
 */
function account() {
  const { accountEmail, churchSpace, folderId } = loadDriveCfg()
  const { isLinked, isKept } = driveLink()
  const whose = accountEmail ? `🟢 Vinculado: ${accountEmail} (${churchSpace})` : `🟢 Vinculado (${churchSpace})`
  // The id is escaped because it becomes part of an address. While no folder is known, the button
  // opens `google.myDrive` instead.
  const folder = folderId ? google.folder + encodeURIComponent(folderId) : google.myDrive
  return html`
    <div class="toolbar">
      <button class="btn ${isLinked ? '' : 'btn-primary'}" id="gdConnectOAuthBtn" @click=${connect}>
        ${isLinked ? '🔄 Cambiar Cuenta' : '🔑 Vincular con Google'}
      </button>
      <button
        class="btn"
        id="gdOpenDriveFolderBtn"
        title="Ver carpeta ${BACKUP_FOLDER} en el navegador"
        ?hidden=${!isLinked}
        @click=${() => window.open(folder)}
      >
        📁 Ver Carpeta Drive ↗
      </button>
      <button class="btn quiet" id="gdDisconnectBtn" ?hidden=${!isLinked} @click=${disconnect}>Desvincular</button>
    </div>
    <p>
      <b id="gdConnStatusLbl" class=${isLinked ? 'linked' : ''}>${isLinked ? whose : '⚪ Sin cuenta vinculada'}</b>
      <span>Destino: Mi unidad / ${BACKUP_FOLDER}/</span>
    </p>
    ${
      isLinked && !isKept
        ? html`<p class="warning">
            ⚠️ Este sistema no tiene dónde guardar la sesión protegida: al próximo inicio vas a tener que vincular la cuenta
            de nuevo.
          </p>`
        : nothing
    }
  `
}

/**
 * Both buttons follow the same `isBusy`, so either transfer locks the other as well. The whole
 * section is hidden while no account is linked.
 */
const actions = () => html`
  <section id="gdSyncActionsBox" ?hidden=${!driveLink().isLinked}>
    <h2>⚡ Sincronización Inicial / Manual:</h2>
    <div class="drive-ways">
      <button class="btn" id="gdPushOverwriteDriveBtn" ?disabled=${isBusy} @click=${push}>
        <b>⬆️ Subir ESTA PC a Drive</b>
        <small>(Pisa Drive con lo que hay en esta PC)</small>
      </button>
      <button class="btn" id="gdPullOverwriteLocalBtn" ?disabled=${isBusy} @click=${pull}>
        <b>⬇️ Bajar DRIVE a esta PC</b>
        <small>(Pisa esta PC con lo que hay en Drive)</small>
      </button>
    </div>
    ${check({
      id: 'gdAutoSyncToggleChk',
      text: html`<span>
        🔄 <b>Sincronización automática continua</b> (sincroniza al abrir el programa y cada vez que editás canciones,
        setlists, fondos o pantallas)
      </span>`,
      isOn: loadDriveCfg().autoSync,
      set: setAutoSync,
    })}
  </section>
`

/**
 * The feedback is about the present action, the list below about earlier ones, in the order in
 * which they are stored. The status role lets a screen reader speak the feedback when it changes.
 */
function report() {
  const { syncHistory } = loadDriveCfg()
  return html`
    <section id="gdSyncReportBox">
      <h2>📋 Informe de Sincronización</h2>
      <p id="gdSyncFeedbackMsg" role="status">${feedback}</p>
      <ol id="gdSyncHistoryList">
        ${
          syncHistory.length > 0
            ? syncHistory.map((line) => html`<li>${line}</li>`)
            : html`<li class="none">Aún no se registraron sincronizaciones en esta instalación.</li>`
        }
      </ol>
    </section>
  `
}

/**
 * The field shows the draft before the stored name. Without that, a redraw by the `drive` topic in
 * the middle of typing would put the old name back.
 */
const content = () => html`
  <div class="drive-sync">
    <header class="section-head">
      <h1 class="dialog-title">☁️ Sincronización Google Drive</h1>
      <button
        class="btn quiet square"
        id="gdToggleDevCidBtn"
        title="Configuración OAuth del Desarrollador Zolva"
        @click=${toggleDrawer}
      >
        ⚙️
      </button>
      <button class="btn quiet square" id="closeDriveSyncModalBtn" aria-label="Cerrar" @click=${() => hideModal(ID)}>
        ✕
      </button>
    </header>
    <p>
      Guarda todo automáticamente en tu carpeta <b>📁 ${BACKUP_FOLDER}</b> para trabajar sincronizado en varias PCs.
    </p>
    ${drawer()}
    <label>
      Nombre del Espacio / Iglesia (crea su propio backup dentro de 📁 ${BACKUP_FOLDER}):
      <input
        class="field"
        id="gdChurchSpaceInp"
        placeholder="Ej: Iglesia Central"
        .value=${typedSpace ?? loadDriveCfg().churchSpace}
        @input=${textTo((text) => {
          typedSpace = text
        })}
      />
    </label>
    ${account()} ${actions()} ${report()}
  </div>
`

const refreshDriveModalUI = (): void => redrawModal(ID, content)

// Registered once, when the module is loaded, so that opening the dialog again adds no second
// listener.
on('drive', refreshDriveModalUI)

/** The operator's window onto the copies in the church's Drive. */
export function openGoogleDriveSyncModal(): void {
  showModal(ID, content(), () => hideModal(ID))
}
