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

/** Asks only what the operator's work is like. */
export interface ToCompare {
  store: string
  compare: true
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

/** Two texts of the same length that differ have the same one in 4 billion times 4 billion cases. It copies nothing: they have many megabytes. */
function fingerprint(text: string): string {
  let [first, second] = [1, 2]
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i)
    first = Math.imul(first ^ unit, 0x9e3779b1)
    first ^= first >>> 15
    second = Math.imul(second ^ unit, 0x85ebca6b)
    second ^= second >>> 13
  }
  return `${text.length} ${first} ${second}`
}

function workIn(texts: Texts): string {
  const lines: string[] = []
  for (const [key, text] of texts) if (isWork(key) && text !== undefined) lines.push(`${key} ${fingerprint(text)}`)
  return fingerprint(lines.sort().join('\n'))
}

/** The texts as members of one object. Songs stand in it under two keys, but only once in memory. */
function* membersOf(texts: Iterable<readonly [string, string | undefined]>): Iterable<string | Blob> {
  const parts = new Map<string, Blob>()
  let joint = ''
  for (const [key, text] of texts) {
    if (text === undefined) continue
    const part = parts.get(text) ?? new Blob([JSON.stringify(text)])
    parts.set(text, part)
    yield `${joint}${JSON.stringify(key)}:`
    yield part
    joint = ','
  }
}

async function make({ store, churchSpace, stats }: ToMake): Promise<Snapshot> {
  const texts = await openDatabase(store).readTexts()
  const shared = [...texts].filter(([key]) => isShared(key))
  const updatedAt = new Date().toISOString()
  const head = JSON.stringify({ app: APP, version: '7.5.3', churchSpace, updatedAt, stats })
  return {
    file: new Blob([head.slice(0, -1), ',"storage":{', ...membersOf(shared), '}}']),
    updatedAt,
    work: workIn(texts),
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
    if (onlyOver !== undefined && onlyOver !== workIn(before)) return new Map()
    isTaken = true
    const gone = [...before.keys()].filter(isShared).map((key) => [key, undefined] as const)
    const transfer = {
      direction: 'down',
      reason,
      stats: isRecord(told) ? inForm(told, statsForm) : stats,
      updatedAt: typeof updatedAt === 'string' ? updatedAt : new Date().toISOString(),
      known: { ...copy, work: workIn(storage) },
    } as const
    const linked = JSON.stringify(recordSyncReport(config, transfer, new Date()))
    return new Map([...gone, ...storage, [DRIVE_CONFIG_KEY, linked]])
  })
  return isTaken
}

answerQuestions<ToMake | ToTake | ToCompare>(async (question) => {
  if ('compare' in question) return workIn(await openDatabase(question.store).readTexts())
  return 'file' in question ? take(question) : make(question)
})
