import { onAirBefore } from '#live/windows/kept-on-air'
import { type DriveSyncConfig, isShared, labelForStorageKey } from '#model/desk/drive-sync'
import type { DriveCopy } from '#model/desk/google-drive'
import { actions } from '#state/actions'
import { beforeLeaving } from '#state/before-leaving'
import { store } from '#state/store'
import { editDriveCfg, loadDriveCfg, moveTokensOut } from './config'
import { askForLink, driveLink } from './link'
import { updateTopbarDriveStatusPill } from './status'
import {
  BothChanged,
  findBackup,
  hearOfChangesLeft,
  leaveChanges,
  takeNewerCopy,
  uploadFullSnapshotToDrive,
  workHere,
} from './transfer'

/** Milliseconds after the last change: a save writes several keys. */
const QUIET = 2800
const RETRY = 60_000
/** After the console has started. */
const FIRST_LOOK = 450
/** By how much a copy has to be newer to replace what is here. */
const MARGIN = 4000
/** For the operator to read why the console starts anew. */
const READING_TIME = 900

const LOCAL = 'Cambios locales'

let area = LOCAL
let timer: ReturnType<typeof setTimeout> | undefined
let isSending = false
let isDue = false

const isContinuous = ({ autoSync, initialDecisionDone }: DriveSyncConfig) =>
  driveLink().isLinked && autoSync && initialDecisionDone

/** The last look at Drive: nothing goes up before it. */
let compared: Promise<void> = Promise.resolve()

function sendIn(milliseconds: number): void {
  clearTimeout(timer)
  timer = setTimeout(sendChanges, milliseconds)
}

/** Whether a change may not have reached Drive. */
const hasUnsentChanges = (): boolean => (isSending || timer !== undefined) && isContinuous(loadDriveCfg())

const versionOf = ({ known }: DriveSyncConfig) => known?.modifiedTime ?? ''

/** The version over which both sides have changed: until the operator has chosen, nothing goes up by itself. */
let undecided: string | undefined

/** Sends what is stored once nothing has changed for a moment. Callers without a key keep the area that was named last. */
export function triggerAutoDriveSyncDebounced(key = ''): void {
  const config = loadDriveCfg()
  if (!isContinuous(config) || undecided === versionOf(config)) return
  if (key) area = labelForStorageKey(key)
  // One upload at a time: what changes meanwhile goes up with the next one.
  if (isSending) {
    isDue = true
    return
  }
  updateTopbarDriveStatusPill('syncing', `⏳ Drive: Guardando ${area}...`)
  sendIn(QUIET)
}

function showFailure(error: unknown): void {
  if (error instanceof BothChanged) {
    undecided = versionOf(loadDriveCfg())
    updateTopbarDriveStatusPill('error', '⚠️ Drive: Elegí qué vale', error.message)
    return
  }
  sendIn(RETRY)
}

async function sendChanges(): Promise<void> {
  timer = undefined
  isSending = true
  await compared
  const reason = area
  area = LOCAL
  try {
    if (!isContinuous(loadDriveCfg())) return
    if (await uploadFullSnapshotToDrive(reason))
      actions.showQuickToast?.(`☁️ Sincronizado en Drive (${reason})`, '#10b981')
    else showNewerCopy()
  } catch (error) {
    showFailure(error)
  } finally {
    isSending = false
    if (isDue) {
      isDue = false
      triggerAutoDriveSyncDebounced()
    }
  }
}

const showNewerCopy = () =>
  updateTopbarDriveStatusPill(
    'ok',
    '☁️ Drive: hay una copia más nueva',
    'Otra computadora subió cambios. Se bajan al próximo inicio, o ahora con "Bajar DRIVE a esta PC".',
  )

/** By Drive's own clock, whatever this computer's says. */
const isNewer = ({ known }: DriveSyncConfig, copy: DriveCopy) =>
  Date.parse(copy.modifiedTime) > Date.parse(known?.modifiedTime ?? '1970') + MARGIN

const showBehind = () =>
  updateTopbarDriveStatusPill(
    'error',
    '⚠️ Drive: copia atrasada',
    'Lo último que hiciste en esta PC todavía no está en Drive. Se sube solo cuando hay internet.',
  )

async function compare(config: DriveSyncConfig, mayReplace: boolean): Promise<void> {
  const { known } = config
  const isChangedHere = (await workHere()) !== known?.work
  if (isChangedHere) showBehind()
  const copy = await findBackup(config)
  if (copy && isNewer(config, copy)) {
    // A copy that was made anew, or stands in another account, is the operator's to choose.
    if (isChangedHere || copy.id !== known?.id) throw new BothChanged()
    if (!mayReplace) return showNewerCopy()
    await takeNewerCopy(config, copy)
    actions.showQuickToast?.('☁️ Drive: Instalación actualizada con los últimos cambios. Recargando...', '#10b981')
    await new Promise((resolve) => setTimeout(resolve, READING_TIME))
    window.morvaneDesktop?.startAnew()
  } else if (isChangedHere) {
    sendIn(0)
  }
}

/** Offline, most of the time: what changed here goes up later. */
async function compareIfContinuous(mayReplace: boolean): Promise<void> {
  const config = loadDriveCfg()
  if (isContinuous(config)) await compare(config, mayReplace).catch(showFailure)
}

/** Switched on, it catches up with what was done meanwhile. */
export function setAutoSync(autoSync: boolean): void {
  editDriveCfg({ autoSync })
  if (isSending) isDue = true
  else compared = compared.then(() => compareIfContinuous(false))
}

function showLink({ lastSyncIso, lastReportSummary }: DriveSyncConfig): void {
  const last = new Date(lastSyncIso)
  const time = Number.isNaN(last.getTime())
    ? 'activo'
    : last.toLocaleTimeString('es-AR', { hourCycle: 'h23', hour: '2-digit', minute: '2-digit' })
  updateTopbarDriveStatusPill('ok', `☁️ Drive · ${time}`, lastReportSummary || 'Vinculado a 📁 Zolva VJ Backup')
}

/** What was prepared on another computer comes here, unless something here is newer or on air. */
async function checkStartupDriveSync(): Promise<void> {
  await moveTokensOut()
  await askForLink()
  if (!driveLink().isLinked) return
  await hearOfChangesLeft()
  showLink(loadDriveCfg())
  await compareIfContinuous(!onAirBefore)
}

export function keepDriveInStep(): void {
  store.onChange((keys) => {
    const changed = keys.findLast(isShared)
    if (changed) triggerAutoDriveSyncDebounced(changed)
  })
  compared = new Promise((resolve) => setTimeout(resolve, FIRST_LOOK)).then(checkStartupDriveSync).catch(() => {})
  beforeLeaving((isClosing) => isClosing && hasUnsentChanges() && leaveChanges())
}
