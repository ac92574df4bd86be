import { askWorker } from '#draw/ask-worker'
import type { DriveFailure } from '#model/desk/bridge'
import { type DriveSyncConfig, recordSyncReport } from '#model/desk/drive-sync'
import { BACKUP_FOLDER, type DriveCopy, type SnapshotHead } from '#model/desk/google-drive'
import { STORE } from '#state/database'
import { store } from '#state/store'
import type { Snapshot, ToCompare, ToMake, ToTake } from './carry-snapshot'
import { computeSnapshotStats, loadDriveCfg, saveDriveCfg } from './config'
import { driveStatus, updateTopbarDriveStatusPill } from './status'

/** The copy there is newer than what this computer knows of, and the work here has changed, too. */
export class BothChanged extends Error {
  override message = 'Hay cambios en esta PC y también en Drive. Elegí cuáles valen: Subir ESTA PC o Bajar DRIVE.'
}

const desk = () => {
  if (!window.morvaneDesktop) throw new Error('Google Drive funciona en el programa de escritorio.')
  return window.morvaneDesktop
}

async function askSnapshots<Answer>(question: ToMake | ToTake | ToCompare): Promise<Answer> {
  // What was set last is still on its way to the database.
  await store.write({})
  const worker = new Worker(new URL('./carry-snapshot.ts', import.meta.url), { type: 'module' })
  try {
    return await askWorker<Answer>(worker, question)
  } finally {
    worker.terminate()
  }
}

/** Tells the operator's work, as it is stored now, from any other. */
export const workHere = (): Promise<string> => askSnapshots({ store: STORE, compare: true })

const collectFullInstallationSnapshot = ({ churchSpace }: DriveSyncConfig): Promise<Snapshot> =>
  askSnapshots({ store: STORE, churchSpace, stats: computeSnapshotStats() })

function failWith({ error, needsSignIn }: DriveFailure): never {
  if (needsSignIn) updateTopbarDriveStatusPill('error', '⚠️ Drive: Reconectar')
  throw new Error(error)
}

function showTransfer(config: DriveSyncConfig): void {
  const time = config.lastReportSummary.slice(0, 5)
  updateTopbarDriveStatusPill('ok', `☁️ Drive OK · ${time}`, `Carpeta "${BACKUP_FOLDER}" — ${config.lastReportSummary}`)
}

let turn: Promise<unknown> = Promise.resolve()

/** What has told nothing better. */
function showFailure(error: Error): never {
  if (driveStatus().state === 'syncing') updateTopbarDriveStatusPill('error', '⚠️ Error Sync Drive', error.message)
  throw error
}

/** Each transfer starts from what the one before it has left. */
function inTurn<Answer>(transfer: () => Promise<Answer>): Promise<Answer> {
  const answer = turn.then(transfer).catch(showFailure)
  turn = answer.catch(() => {})
  return answer
}

type Wish = Pick<DriveSyncConfig, 'churchSpace' | 'autoSync'>

/**
 * Sends all that is stored. Unless the operator asked for it, it replaces no copy that this computer has neither sent
 * nor taken; answers whether it was sent.
 */
export const uploadFullSnapshotToDrive = (reason = 'Cambio automático', wish?: Wish): Promise<boolean> =>
  inTurn(() => upload(reason, wish))

const parcel = (head: SnapshotHead, file: Blob) => new Blob([JSON.stringify(head), '\n', file])

/** For a console that closes: the host sends what changed, when the windows are gone. */
export async function leaveChanges(): Promise<void> {
  const config = loadDriveCfg()
  const { known: replaces, churchSpace } = config
  const { file, work, isDamaged } = await collectFullInstallationSnapshot(config)
  if (!isDamaged && work !== replaces?.work)
    await desk().driveLeaveBackup(parcel({ churchSpace, replaces, work }, file))
}

/** Takes note of what the host has sent since the console closed. */
export async function hearOfChangesLeft(): Promise<void> {
  const config = loadDriveCfg()
  const known = config.known && (await desk().driveFollowerOf(config.known))
  if (!known) return
  const { modifiedTime: updatedAt } = known
  const transfer = { direction: 'up', reason: 'Al cerrar', stats: computeSnapshotStats(), updatedAt, known } as const
  saveDriveCfg(recordSyncReport(config, transfer, new Date(updatedAt)))
}

async function upload(reason: string, wish?: Wish): Promise<boolean> {
  updateTopbarDriveStatusPill('syncing', '🔄 Drive: Sincronizando...')
  const config = { ...loadDriveCfg(), ...wish }
  const { known, churchSpace } = config
  const stats = computeSnapshotStats()
  const { file, updatedAt, work, isDamaged } = await collectFullInstallationSnapshot(config)
  if (isDamaged && !wish) throw new Error('Una parte de lo guardado está dañada: no se pisa la copia de Drive.')
  const answer = await desk().driveSendBackup(parcel({ churchSpace, replaces: wish ? 'any' : known, work }, file))
  if (!answer.ok) {
    if (!answer.isForeign) failWith(answer)
    if (work !== known?.work) throw new BothChanged()
    return false
  }
  const transfer = { direction: 'up', reason, stats, updatedAt, known: { ...answer.copy, work } } as const
  // What was set in the meantime, in the dialog say, stays.
  const sent = recordSyncReport({ ...loadDriveCfg(), ...wish, folderId: answer.folderId }, transfer, new Date())
  saveDriveCfg(sent)
  showTransfer(sent)
  return true
}

/** The copy of this church, or nothing when there is none. */
export async function findBackup({ churchSpace }: DriveSyncConfig): Promise<DriveCopy | undefined> {
  const answer = await desk().driveFindBackup(churchSpace)
  return answer.ok ? answer.copy : failWith(answer)
}

/** Replaces all that is stored by the copy. The console has to start anew with it. */
async function takeCopy(config: DriveSyncConfig, copy: DriveCopy, reason: string, onlyOver?: string): Promise<void> {
  updateTopbarDriveStatusPill('syncing', '🔄 Drive: Descargando...')
  const file = await desk().driveReadBackup(new Blob([copy.id]))
  if (!(file instanceof Blob)) return failWith(file)
  const question = { store: STORE, file, copy, config, reason, stats: computeSnapshotStats(), onlyOver }
  if (!(await askSnapshots<boolean>(question))) throw new BothChanged()
}

export const downloadFullSnapshotFromDrive = (reason = 'Descarga desde Drive', wish?: Wish): Promise<void> =>
  inTurn(() => download(reason, wish))

async function download(reason: string, wish?: Wish): Promise<void> {
  updateTopbarDriveStatusPill('syncing', '🔄 Drive: Descargando...')
  const config = { ...loadDriveCfg(), ...wish }
  const copy = await findBackup(config)
  if (!copy) {
    updateTopbarDriveStatusPill('ok', '☁️ Drive conectado')
    throw new Error(
      `No hay ningún backup para "${config.churchSpace}" en la carpeta "${BACKUP_FOLDER}". Elegí "Subir ESTA PC a Drive".`,
    )
  }
  await takeCopy(config, copy, reason)
}

/** The same at a start, over work that the copy's sender knew. */
export const takeNewerCopy = (config: DriveSyncConfig, copy: DriveCopy): Promise<void> =>
  inTurn(() => takeCopy(config, copy, 'Auto-Sync al iniciar', config.known?.work ?? ''))
