/*
 * Runs the dialog that compares the installed version with the published one, installs the newer
 * one or goes back to the base version. All it displays lives in one object, shown; show() merges
 * changes into it and redraws while the dialog is open. Opening draws first and then asks the host
 * and the relay, whose answers fill in the rest. Calls that change the installed version go
 * through askHost, so their failures come back as answers and end up in the status line.
 */
import { html, nothing } from 'lit-html'
import { reasonOf } from '#model/basics/reason-of'
import { compareSemver } from '#model/basics/versions'
import type { AppVersion } from '#model/desk/bridge'
import { state } from '#state/state'
import { askConfirm } from '#ui/dialogs/messages'
import { hideModal, showModal } from '#ui/dialogs/modal'
import { checkForAppUpdates, hideOffer, type Published } from './check'
import './updates.css'

const ID = 'zolvaAppUpdaterModal'
/**
 * Opened when the published record names no installer address.
 */
const MAKER_SITE = 'https://zolva.example/'

interface Shown {
  local?: AppVersion
  latest: string
  tone?: 'current' | 'newer'
  released?: string
  /**
   * Either plain text or a lit template.
   */
  news: unknown
  /** What there is to install. */
  remote?: Published
  status: string
  /**
   * While true, the install button is disabled and neither a new search nor a reopening resets
   * what is shown.
   */
  isInstalling: boolean
}

const atFirst: Shown = {
  latest: 'Consultando...',
  news: 'Verificando servidor de actualizaciones...',
  status: '',
  isInstalling: false,
}
/**
 * Outlives the dialog: an installation goes on when it is closed, and its progress is there again
 * on reopening.
 */
let shown = atFirst

/**
 * A key given as undefined overwrites too; that is how remote: undefined takes the install button
 * away.
 */
function show(changes: Partial<Shown>): void {
  shown = { ...shown, ...changes }
  // An answer may come when the operator has closed it.
  if (document.querySelector(`#${ID}[open]`)) draw()
}

/** The card that leads here goes, too. */
function close(): void {
  hideOffer()
  hideModal(ID)
}

/** Newer pages may ask the host for what only a newer host can do. */
const needsInstaller = ({ minExeVersion, bundleUrl }: Published, { baseExeVersion }: AppVersion) =>
  !bundleUrl || (minExeVersion ? compareSemver(minExeVersion, baseExeVersion) > 0 : false)

/**
 * Decides whether the operator is warned of the dark moment before pages change.
 */
const isHallWatching = () => state.openOutputs.length > 0

const darkMoment = 'Hay pantallas encendidas: cada una se ve en negro un momento mientras cambia de versión.'

/**
 * Installs the published pages in place through the host. It is reached only from the button that
 * installButton offers when bundleUrl is filled, so the empty default merely satisfies the type.
 */
async function install({ bundleUrl = '', latestVersion }: Published): Promise<void> {
  // Asked before anything changes, so a no leaves the dialog as it was.
  if (isHallWatching() && !(await askConfirm(`${darkMoment}\n\n¿Actualizar ahora?`))) return
  show({ isInstalling: true, status: `⏳ Descargando e instalando actualización liviana v${latestVersion}...` })
  const answer = await askHost((host) => host.otaDownloadAndApply({ bundleUrl, expectedVersion: latestVersion }))
  const status = answer.ok
    ? `✅ ¡Actualizado a v${answer.version}! Recargando interfaz...`
    : `❌ Error al actualizar: ${answer.error || 'Reintentá en unos segundos'}`
  // Set back after success and failure alike; otherwise the button would stay disabled and
  // searching blocked.
  show({ isInstalling: false, status })
}

/**
 * Asks in every case, and adds the warning about dark screens only while outputs are open.
 */
async function rollBack(): Promise<void> {
  const question =
    '¿Volver a la versión base original del instalador .EXE? (Tus canciones, setlists y configuraciones NO se borran).'
  if (!(await askConfirm(isHallWatching() ? `${question}\n\n${darkMoment}` : question))) return
  show({ status: '⏳ Restaurando versión base...' })
  const answer = await askHost((host) => host.otaRollbackToFactory())
  // Only a failure is reported here; after a success the status set above stays.
  if (!answer.ok) show({ status: answer.error ? `❌ ${answer.error}` : '❌ Error' })
}

type Host = NonNullable<typeof window.morvaneDesktop>

/** A connection that breaks is a failure like any other. */
async function askHost<Answer>(ask: (host: Host) => Promise<Answer>): Promise<Answer | { ok: false; error: string }> {
  try {
    // The await has to stay: without it a promise that rejects later would slip past this catch.
    // Should there be no host, the call on undefined throws and ends here as well.
    return await ask(window.morvaneDesktop as Host)
  } catch (error) {
    return { ok: false, error: reasonOf(error) }
  }
}

/**
 * An empty text clears the status line when the last update started properly.
 */
const failure = ({ failedVersion }: AppVersion) =>
  failedVersion ? `⚠ La v${failedVersion} no arrancó: volvió la versión anterior.` : ''

/**
 * Searches anew and rewrites the dialog step by step: first a waiting text, then the installed
 * version, then the outcome. Each way out before the end leaves a message of its own in place of
 * the waiting text.
 */
async function refreshUpdaterModalState(): Promise<void> {
  // Its progress stays in sight, and nothing installs twice.
  if (shown.isInstalling) return
  // Clears the earlier find first, so the install button is gone while the answer is pending.
  show({ status: '', remote: undefined, latest: '⏳ Buscando...', tone: undefined, released: '' })
  if (!window.morvaneDesktop) {
    const news = 'El actualizador nativo funciona dentro del ejecutable Desktop (.EXE / .DMG).'
    show({ latest: 'Solo Desktop', news })
    return
  }
  // Asked for separately from the check below, so the installed version is in sight while the
  // relay has yet to answer.
  const local = await window.morvaneDesktop.otaGetLocalInfo().catch(() => undefined)
  if (local) show({ local, status: failure(local) })
  // Silent, so a version put off with "Más tarde" does not bring its card back. Any other newer
  // version does raise the card, and close() hides it again.
  const checked = await checkForAppUpdates(true)
  // Covers a host that did not tell its version, a check that failed and a reply without a usable
  // version. All end in the same message, and the type is narrowed for what follows.
  if (!local || !checked || 'error' in checked || !checked.remote) {
    const news = 'No se pudo consultar el servidor de actualizaciones en este momento. Verificá tu conexión a internet.'
    show({ latest: 'Sin conexión', news })
    return
  }
  const { remote, hasNewer } = checked
  const { latestVersion, releasedAt, changelog } = remote
  const upToDate = html`
    ✅ ¡Estás al día! Ya tenés instalada la última versión disponible (v${local.activeVersion}).<br />
    <small><span>${changelog}</span></small>
  `
  const novelties = html`
    <b>Novedades de v${latestVersion}:</b><br /><span>${changelog || 'Mejoras generales y correcciones.'}</span>
  `
  // The remote record is kept only when it is newer, and draw() offers to install just what is
  // kept here. With 7.5.6 installed and 7.5.6 published, the news says all is up to date and no
  // button appears.
  show({
    latest: `v${latestVersion}`,
    released: releasedAt ? `Publicada: ${releasedAt}` : '',
    tone: hasNewer ? 'newer' : 'current',
    news: hasNewer ? novelties : upToDate,
    remote: hasNewer ? remote : undefined,
  })
}

/**
 * Chooses between two ways. With a base of 7.5.6 and minExeVersion 7.6.0 the comparison is above
 * 0, so the installer is offered for download; with 7.5.0, or none, the pages are replaced in
 * place, provided there is a bundleUrl.
 */
function installButton(remote: Published, local: AppVersion) {
  if (needsInstaller(remote, local)) {
    const open = () => window.morvaneDesktop?.openExternalUrl(remote.installerUrl || MAKER_SITE)
    return html`
      <button class="btn next" id="otaDownloadNewExeBtn" @click=${open}>🌐 Descargar Nuevo Instalador .EXE ↗</button>
    `
  }
  return html`
    <button class="btn next" id="otaInstallNowBtn" ?disabled=${shown.isInstalling} @click=${() => install(remote)}>
      ⬇️ Actualizar ahora en 1 clic
    </button>
  `
}

/**
 * Drawn only while the host reports isHotPatched, since without a patch there is nothing to go
 * back from.
 */
const rollbackButton = html`
  <button
    class="btn"
    id="otaRollbackBtn"
    title="Volver a la versión original incluida en el instalador .EXE"
    @click=${rollBack}
  >
    ↩ Restaurar base fábrica
  </button>
`

/**
 * Until the host has told its version, fixed numbers stand in both lines. The tone becomes the
 * class of the published version, and is empty while searching.
 */
const versions = ({ local, latest, tone, released }: Shown) => html`
  <dl class="update-versions">
    <div>
      <dt>Versión instalada actual:</dt>
      <dd id="otaCurVerLbl">v${local?.activeVersion ?? '7.5.6'}</dd>
      <small id="otaBaseVerSub">
        ${local ? `Motor .EXE: v${local.baseExeVersion}${local.isHotPatched ? ' (Parche activo)' : ''}` : 'Motor base .EXE: v7.5.6'}
      </small>
    </div>
    <div>
      <dt>Última versión publicada:</dt>
      <dd id="otaRemoteVerLbl" class=${tone ?? ''}>${latest}</dd>
      <small id="otaReleaseDateSub">${released}</small>
    </div>
  </dl>
`

/**
 * Hands the whole dialog to showModal each time. Calling it also opens the dialog, which is why
 * show() first looks whether it is open: a late answer must not bring a closed one back.
 */
function draw(): void {
  const { local, remote, news, status } = shown
  showModal(
    ID,
    html`
      <header class="dialog-head">
        <h1 class="dialog-title">🚀 Actualizaciones de Zolva VJ Studio</h1>
        <button class="btn quiet square" id="closeAppUpdaterModalBtn" aria-label="Cerrar" @click=${close}>✕</button>
      </header>
      <p class="dialog-text">
        Actualizá en segundos sin reinstalar el .EXE y conservando tus canciones, setlists, pantallas y Drive.
      </p>
      ${versions(shown)}
      <div class="update-news" id="otaChangelogBox">${news}</div>
      <output id="otaStatusMsg">${status}</output>
      <div class="dialog-buttons">
        ${local?.isHotPatched ? rollbackButton : nothing}
        <button class="btn" id="otaRecheckBtn" @click=${refreshUpdaterModalState}>🔄 Buscar ahora</button>
        ${remote && local ? installButton(remote, local) : nothing}
      </div>
    `,
    close,
  )
}

export function openAppUpdaterModal(): void {
  hideOffer()
  // Starts afresh but keeps the installed version, which is known already; a running installation
  // is left untouched.
  if (!shown.isInstalling) shown = { ...atFirst, local: shown.local }
  // Must come before the search, because show() draws only into an open dialog. The search is not
  // awaited: its results arrive while the dialog is already up.
  draw()
  refreshUpdaterModalState()
}
