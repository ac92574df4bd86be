import { uniqueStamp } from '#model/basics/chance'
import { asRecord, isRecord, records } from '#model/basics/plain-data'
import { type ProductionRundownState, productionAtStart } from '#model/production/production-records'
import { readProduction } from '#model/production/read-production'
import { isSame, mergeRecords } from '#state/merge'

type Rundown = ProductionRundownState

/** A room where phones share the crew's rundown: in the building, or at the relay. */
export type AskRoom = (action: string, body: object) => Promise<Record<string, unknown>>

interface Stored {
  /** An empty one where the room has none. */
  rundown: Rundown
  /** Of this record in its room; null for none. */
  stamp: number | null
  /** The number of the console's last change that the room has taken. */
  takenOfDesk?: unknown
}

/** What the building has taken of the relay: the relay's rundown as it was then, by its clock. */
export interface Joined {
  rundown?: Rundown
  /** Milliseconds from this machine's clock to the relay's. */
  clock: number
  /** Of the same rundown in the building; missing while another one stands there. */
  building?: Stored['stamp']
  relay: Stored['stamp']
  /** What went to the relay last, until it has answered. */
  sent?: { rundown: Rundown; count: number }
}

export const notJoined: Joined = { clock: 0, relay: null }

const moved = (time: number | null, by: number) => time && time + by

/** The same moments by a clock that is ahead by so much. */
function byClock({ timer, extra, ...rest }: Rundown, ahead: number): Rundown {
  return {
    ...rest,
    timer: { ...timer, targetEndTimestamp: moved(timer.targetEndTimestamp, ahead) },
    extra: {
      ...extra,
      targetEndTimestamp: moved(extra.targetEndTimestamp, ahead),
      startTimestamp: moved(extra.startTimestamp, ahead),
    },
  }
}

/** The console's name among the phones of the relay's room. */
const DESK = 'desk'

async function readStored(ask: AskRoom): Promise<Stored> {
  const { payload, updatedAt, taken } = asRecord((await ask('get_production', {})).production)
  if (!isRecord(payload) || typeof updatedAt !== 'number') return { rundown: productionAtStart(), stamp: null }
  const last = records<Record<string, unknown>>(taken).find(({ phone }) => phone === DESK)
  return {
    rundown: { ...productionAtStart(), ...readProduction(payload) },
    stamp: updatedAt,
    takenOfDesk: last?.count,
  }
}

/** Answers the new stamp, or nothing when a phone was faster. */
async function write(
  ask: AskRoom,
  payload: Rundown,
  replaces: number | null,
  change?: object,
): Promise<number | undefined> {
  const { ok, productionUpdatedAt } = await ask('update_production', { payload, replaces, ...change })
  return ok ? Number(productionUpdatedAt) : undefined
}

const activeBlock = ({ rundown, activeIndex }: Rundown) => rundown[activeIndex]?.id

const running = (rundown: Rundown) => [rundown.timer, rundown.extra, activeBlock(rundown)]

/** Changes in different blocks go together. What runs is one thing: the building's, if it was changed there. */
function merged(base: Rundown, relay: Rundown, building: Rundown): Rundown {
  const both = mergeRecords(base, relay, building) as Rundown
  const leading = isSame(running(building), running(base)) ? relay : building
  const place = both.rundown.findIndex(({ id }) => id === activeBlock(leading))
  const { timer, extra, activeIndex } = leading
  return { ...both, timer, extra, activeIndex: place < 0 ? activeIndex : place }
}

/** Of two that never met the later one counts, but an empty one gives way. */
function firstJoined(relay: Stored, building: Stored, clock: number): Rundown {
  const hasBlocks = building.rundown.rundown.length > 0
  const isLater = Number(building.stamp) + clock > Number(relay.stamp)
  const isLeading = hasBlocks === relay.rundown.rundown.length > 0 ? isLater : hasBlocks
  return isLeading ? byClock(building.rundown, clock) : relay.rundown
}

/** What both rooms had last. One that had no rundown yet, or has lost it, has deleted nothing. */
function lastCommon({ rundown, sent }: Joined, relay: Stored, building: Stored): Rundown | undefined {
  if (relay.stamp === null || building.stamp === null) return productionAtStart()
  return sent && sent.count === relay.takenOfDesk ? sent.rundown : rundown
}

/**
 * Makes the rundowns of both rooms one: the building takes what is new at the relay, then the relay takes the building's.
 * `keep` hears at once what has been taken, since each step may be the last one that works. The relay's rundown is read
 * only when its stamp has changed.
 */
export async function joinRundowns(
  before: Joined,
  { building, relay }: { building: AskRoom; relay: AskRoom },
  relayStamp: number | null,
  clock: number,
  keep: (joined: Joined) => void,
): Promise<void> {
  const { rundown: known } = before
  const isKnown = known && relayStamp === before.relay
  const there: Stored = isKnown ? { rundown: known, stamp: relayStamp } : await readStored(relay)
  // Phones in the building wait for no relay: what stands there is read last.
  const here = await readStored(building)
  const isSameHere = here.stamp === before.building
  if (isKnown && isSameHere && clock === before.clock) return

  const base = lastCommon(before, there, here)
  // By a clock that was set meanwhile, what stands there would have changed.
  const ours = isSameHere && known ? known : byClock(here.rundown, clock)
  const rundown = base ? merged(base, there.rundown, ours) : firstJoined(there, here, clock)
  const due = byClock(rundown, -clock)
  const inBuilding = isSame(due, here.rundown) ? here.stamp : await write(building, due, here.stamp)
  if (inBuilding === undefined) return
  if (isSame(rundown, there.rundown)) return keep({ rundown, clock, building: inBuilding, relay: there.stamp })

  const count = uniqueStamp()
  keep({ rundown: there.rundown, clock, relay: there.stamp, sent: { rundown, count } })
  const atRelay = await write(relay, rundown, there.stamp, { phone: DESK, count })
  if (atRelay !== undefined) keep({ rundown, clock, building: inBuilding, relay: atRelay })
}
