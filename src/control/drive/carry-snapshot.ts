// A worker: to make texts of all libraries would hold up the console.
import { answerQuestions } from '#draw/ask-worker'
import { isRecord } from '#model/basics/plain-data'
import { inForm } from '#model/basics/sound'
import {
  DRIVE_CONFIG_KEY,
  type DriveSyncConfig,
  isShared,
  isWork,
  recordSyncReport,
  type SnapshotStats,
  statsForm,
} from '#model/desk/drive-sync'
import type { DriveCopy } from '#model/desk/google-drive'
import { formerKeys } from '#model/desk/state-fields'
import { openDatabase } from '#state/database'

const APP = 'ZOLVA_VJ_STUDIO_FULL_SYNC'
const INVALID = 'Backup de Drive inválido.'

export interface ToMake {
  store: string
  churchSpace: string
  stats: SnapshotStats
}

export interface Snapshot {
  file: Blob
  updatedAt: string
  /** Tells the operator's work in it from any other. */
  work: string
  /** A library could not be read from the disk: the copy lacks it. */
  isDamaged: boolean
}

export interface ToTake {
  store: string
  file: Blob
  copy: DriveCopy
  config: DriveSyncConfig
  reason: string
  /** Of this computer, for a snapshot that tells none. */
  stats: SnapshotStats
  /** Nothing is replaced when the work here is no longer this. */
  onlyOver?: string
}

type Texts = ReadonlyMap<string, string | undefined>

const bytes = (text: string) => new TextEncoder().encode(text)

async function digest(text: string): Promise<string> {
  const hash = await crypto.subtle.digest('SHA-256', bytes(text))
  return [...new Uint8Array(hash)].map((byte) => byte.toString(16).padStart(2, '0')).join('')
}

async function workIn(texts: Texts): Promise<string> {
  const lines: string[] = []
  for (const [key, text] of texts) if (isWork(key) && text !== undefined) lines.push(`${key} ${await digest(text)}`)
  return digest(lines.sort().join('\n'))
}

async function make({ store, churchSpace, stats }: ToMake): Promise<Snapshot> {
  const texts = await openDatabase(store).readTexts()
  const shared = [...texts].filter(([key]) => isShared(key))
  const updatedAt = new Date().toISOString()
  const snapshot = { app: APP, version: '7.5.3', churchSpace, updatedAt, stats, storage: Object.fromEntries(shared) }
  return {
    file: new Blob([JSON.stringify(snapshot)]),
    updatedAt,
    work: await workIn(texts),
    isDamaged: shared.some(([key, text]) => isWork(key) && text === undefined),
  }
}

function readSnapshot(text: string): Record<string, unknown> & { storage: Map<string, string> } {
  let snapshot: unknown
  try {
    snapshot = JSON.parse(text)
  } catch {
    throw new Error(INVALID)
  }
  if (!isRecord(snapshot) || !isRecord(snapshot.storage) || (snapshot.app ?? APP) !== APP) throw new Error(INVALID)
  const storage = new Map(
    Object.entries(snapshot.storage).filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  )
  storage.delete(DRIVE_CONFIG_KEY)
  for (const [key, former] of formerKeys) {
    const text = storage.get(key) ?? storage.get(former)
    if (text !== undefined) storage.set(key, text)
  }
  // An empty copy would take everything away.
  if (![...storage.keys()].some(isShared)) throw new Error(INVALID)
  return { ...snapshot, storage }
}

/** Answers whether the desk has the snapshot now; the configuration that goes with it is written in the same step. */
async function take({ store, file, copy, config, reason, stats, onlyOver }: ToTake): Promise<boolean> {
  const { storage, updatedAt, stats: told } = readSnapshot(await file.text())
  let isTaken = false
  await openDatabase(store).replaceTexts(async (before) => {
    if (onlyOver !== undefined && onlyOver !== (await workIn(before))) return new Map()
    isTaken = true
    const gone = [...before.keys()].filter(isShared).map((key) => [key, undefined] as const)
    const transfer = {
      direction: 'down',
      reason,
      stats: isRecord(told) ? inForm(told, statsForm) : stats,
      updatedAt: typeof updatedAt === 'string' ? updatedAt : new Date().toISOString(),
      known: { ...copy, work: await workIn(storage) },
    } as const
    const linked = JSON.stringify(recordSyncReport(config, transfer, new Date()))
    return new Map([...gone, ...storage, [DRIVE_CONFIG_KEY, linked]])
  })
  return isTaken
}

answerQuestions<ToMake | ToTake>((question) => ('file' in question ? take(question) : make(question)))
