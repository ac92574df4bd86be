import { newId } from '#model/basics/chance'
import { asRecord, isRecord, records } from '#model/basics/plain-data'
import type { ProductionRundownState, ProductionStep } from '#model/production/production-records'
import { readProduction, takeableProduction } from '#model/production/read-production'

/** What this device has changed, until the room is known to have it. */
interface OwnStep {
  step: ProductionStep
  /** The place of a text that is still being typed. */
  typedAt?: string
  /** The first request that held it; the later ones do, too. */
  sentWith?: number
}

/** A room's rundown as one device knows it. Each function answers a new one. */
export interface KnownRundown {
  phone: string
  /** Requests so far. */
  count: number
  /** What stood in the room last, and its stamp there; null for none. */
  stored: ProductionRundownState
  stamp: number | null
  own: readonly OwnStep[]
  /** What stands there with the own steps done on it. */
  record: ProductionRundownState
}

export const notYetKnown = (record: ProductionRundownState): KnownRundown => ({
  phone: newId('phone'),
  count: 0,
  stored: record,
  stamp: null,
  own: [],
  record,
})

/** A step that changes nothing any more, or makes a rundown that no room takes, is left out. */
function withOwn(known: KnownRundown, steps: readonly OwnStep[]): KnownRundown {
  let record = known.stored
  const own = steps.filter(({ step }) => {
    const next = step(record)
    if (next === record || !takeableProduction(next)) return false
    record = next
    return true
  })
  return { ...known, own, record }
}

export const takes = ({ record }: KnownRundown, step: ProductionStep): boolean =>
  takeableProduction(step(record)) !== undefined

/** Of a text that is being typed the last letter's step counts. */
export const withStep = (known: KnownRundown, step: ProductionStep, typedAt?: string): KnownRundown =>
  withOwn(known, [...known.own.filter((each) => !typedAt || each.typedAt !== typedAt), { step, typedAt }])

export const withTextsDone = (known: KnownRundown): KnownRundown => ({
  ...known,
  own: known.own.map(({ typedAt: _, ...rest }) => rest),
})

export const isUnsent = ({ own }: KnownRundown): boolean => own.some(({ typedAt }) => typedAt === undefined)

export function withRequest(known: KnownRundown): KnownRundown {
  const count = known.count + 1
  return { ...known, count, own: known.own.map((each) => ({ sentWith: count, ...each })) }
}

export const requestOf = ({ phone, count, record, stamp }: KnownRundown) => ({
  payload: record,
  replaces: stamp,
  phone,
  count,
})

const stampOf = (stamp: unknown): number | null => (typeof stamp === 'number' ? stamp : null)

const notIn = (known: KnownRundown, count: number) =>
  known.own.filter(({ sentWith = Number.POSITIVE_INFINITY }) => sentWith > count)

/** The room has taken this request. */
export function withTaken(known: KnownRundown, request: ReturnType<typeof requestOf>, stamp: unknown): KnownRundown {
  const stored = { ...known, stored: request.payload, stamp: stampOf(stamp) ?? known.stamp }
  return withOwn(stored, notIn(known, request.count))
}

/** What stands in the room now. It may hold own steps whose answer was lost. */
export function withStored(known: KnownRundown, production: unknown): KnownRundown {
  const { payload, updatedAt, taken } = asRecord(production)
  const stamp = stampOf(updatedAt)
  if (!isRecord(payload)) return { ...known, stamp: null }
  if (stamp === known.stamp) return known
  const last = records<Record<string, unknown>>(taken).find(({ phone }) => phone === known.phone)
  const stored = { ...known.stored, ...readProduction(payload) }
  return withOwn({ ...known, stored, stamp }, notIn(known, Number(last?.count) || 0))
}
