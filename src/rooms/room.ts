import { asRecord, asText } from '#model/basics/plain-data'
import { calledBy } from '#model/phones/remote-snapshot'

/** Who calls somebody from the hall: ushers the owner of a car, children's workers a parent. */
export const callTargets = ['vehicles', 'kids'] as const
export type CallTarget = (typeof callTargets)[number]

/** The latest call of one kind. Its stamp only grows, and is never 0. */
interface Call {
  value: string
  visible: boolean
  updatedAt: number
  /** How often the console has told its state since: from the second time on that tells what the hall sees. */
  reports: number
}

/** A tap on a phone that the console has yet to run. */
interface Tap {
  id: string
  cmd: string
  args: Record<string, unknown>
  at: number
  isFetched: boolean
}

/** A phone counts what it sends, and sends one thing at a time. */
export interface PhoneChange {
  phone: string
  count: number
}

export interface Production {
  payload: Record<string, unknown>
  updatedAt: number
  /** The last one that was taken of each phone, for those that got no answer. */
  taken?: readonly PhoneChange[]
}

/** What a console and its phones know of one another. Each step answers a new one. */
export interface Room {
  /** What the console has told last, for phones to read. */
  remoteSnapshot: Record<string, unknown> | null
  /** When it did so. */
  reportedAt?: number
  templates: Record<string, unknown>
  calls: Partial<Record<CallTarget, Call>>
  taps: readonly Tap[]
  production?: Production
}

export const emptyRoom = (): Room => ({ remoteSnapshot: null, templates: {}, calls: {}, taps: [] })

/** A stamp that grows with every change, also when the clock was set back. */
const nextStamp = (now: number, before = 0): number => Math.max(now, before + 1, 1)

const REPORTS_UNTIL_SEEN = 2

/** Milliseconds: a console that has told nothing for so long is off, or has no link. */
const SILENT = 15_000

export const isConsoleThere = ({ reportedAt = Number.NEGATIVE_INFINITY }: Room, now: number): boolean =>
  now - reportedAt < SILENT

type Report = Pick<Room, 'remoteSnapshot' | 'templates'>

/** The console tells what is on air. */
export function takeReport(room: Room, report: Report, now: number): Room {
  const calls = Object.fromEntries(
    Object.entries(room.calls).map(([target, call]) => [target, { ...call, reports: call.reports + 1 }]),
  )
  return { ...room, ...report, reportedAt: now, calls }
}

export function placeCall(room: Room, target: CallTarget, value: string, visible: boolean, now: number): Room {
  const before = room.calls[target]
  const call = {
    value: value || before?.value || '',
    visible,
    updatedAt: nextStamp(now, before?.updatedAt),
    reports: 0,
  }
  return { ...room, calls: { ...room.calls, [target]: call } }
}

/** The call as the hall reads it: some wait for approval, some hide by themselves, and the operator calls, too. */
export function shownCall({ calls, remoteSnapshot }: Room, target: CallTarget): Pick<Call, 'value' | 'visible'> {
  const { value = '', visible = false, reports = REPORTS_UNTIL_SEEN } = calls[target] ?? {}
  if (reports < REPORTS_UNTIL_SEEN) return { value, visible }
  const notice = asRecord(asRecord(remoteSnapshot?.notices)[target])
  const isShown = notice.visible === true
  return { value: (isShown && asText(notice[calledBy[target]])) || value, visible: isShown }
}

/** Milliseconds after which a tap that no console has fetched is none: Sunday's start must not run Thursday's. */
const FRESH = 10_000
/** A console that has run one tells so with its next question. One that lost the answer may still want it by then. */
const FORGOTTEN = 25_000
const MOST_TAPS = 200

const isPending =
  (now: number) =>
  ({ at, isFetched }: Tap): boolean =>
    now - at < (isFetched ? FORGOTTEN : FRESH)

export function addTap(room: Room, tap: Pick<Tap, 'id' | 'cmd' | 'args'>, now: number): Room {
  const taps = room.taps.filter(isPending(now))
  return taps.length < MOST_TAPS ? { ...room, taps: [...taps, { ...tap, at: now, isFetched: false }] } : room
}

/** Leaves out what the console has run, and hands it the rest. */
export function fetchTaps(room: Room, run: readonly unknown[], now: number): Room {
  const taps = room.taps.filter((tap) => isPending(now)(tap) && !run.includes(tap.id))
  return { ...room, taps: taps.map((tap) => ({ ...tap, isFetched: true })) }
}

/** Of so many phones the room remembers what it has taken. */
const MOST_PHONES = 40

export function takeProduction(room: Room, payload: Production['payload'], now: number, change?: PhoneChange): Room {
  const { updatedAt, taken: before = [] } = room.production ?? {}
  const taken = change ? [...before.filter(({ phone }) => phone !== change.phone), change].slice(-MOST_PHONES) : before
  return {
    ...room,
    production: { payload, updatedAt: nextStamp(now, updatedAt), ...(taken.length > 0 && { taken }) },
  }
}
