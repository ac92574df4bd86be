import { asRecord, isRecord } from '#model/basics/plain-data'
import { type ProductionRundownState, productionAtStart } from '#model/production/production-records'
import { readProduction } from '#model/production/read-production'
import { isSame, mergeRecords } from '#state/merge'

type Rundown = ProductionRundownState

/** A room where phones share the crew's rundown: in the building, or at the relay. */
export type AskRoom = (action: string, body: object) => Promise<Record<string, unknown>>

interface Stored {
  rundown?: Rundown
  /** Of this record in its room; null for none. */
  stamp: number | null
}

/** What both rooms had when they last were the same, by the relay's clock. */
export interface Joined {
  rundown?: Rundown
  /** Milliseconds from this machine's clock to the relay's. */
  clock: number
  building: Stored['stamp']
  relay: Stored['stamp']
}

export const notJoined: Joined = { clock: 0, building: null, relay: null }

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

async function readStored(ask: AskRoom, ahead = 0): Promise<Stored> {
  const { payload, updatedAt } = asRecord((await ask('get_production', {})).production)
  if (!isRecord(payload) || typeof updatedAt !== 'number') return { stamp: null }
  return { rundown: byClock({ ...productionAtStart(), ...readProduction(payload) }, ahead), stamp: updatedAt }
}

/** Answers the new stamp, or nothing when a phone was faster. */
async function write(ask: AskRoom, payload: Rundown, replaces: number | null): Promise<number | undefined> {
  const { ok, productionUpdatedAt } = await ask('update_production', { payload, replaces })
  return ok ? Number(productionUpdatedAt) : undefined
}

const running = ({ timer, extra, activeIndex }: Rundown) => ({ timer, extra, activeIndex })

/** Changes in different blocks go together. What runs is one thing: the building's, if it was changed there. */
function merged(base: Rundown, relay: Rundown, building: Rundown): Rundown {
  const both = mergeRecords(base, relay, building) as Rundown
  const leading = isSame(running(building), running(base)) ? relay : building
  const active = leading.rundown[leading.activeIndex]?.id
  const place = both.rundown.findIndex(({ id }) => id === active)
  const activeIndex = place < 0 ? leading.activeIndex : place
  return { ...both, ...running(leading), activeIndex }
}

/** Of two that never met the later one counts, but an empty one gives way. */
function firstJoined(relay: Rundown, building: Rundown, isBuildingLater: boolean): Rundown {
  const hasBlocks = building.rundown.length > 0
  if (hasBlocks !== relay.rundown.length > 0) return hasBlocks ? building : relay
  return isBuildingLater ? building : relay
}

function joined({ rundown: base }: Joined, there: Stored, here: Stored, clock: number): Rundown | undefined {
  if (!there.rundown || !here.rundown) return there.rundown ?? here.rundown
  if (base) return merged(base, there.rundown, here.rundown)
  return firstJoined(there.rundown, here.rundown, Number(here.stamp) + clock > Number(there.stamp))
}

/** Makes the rundowns of both rooms one. The relay's is read only when its stamp has changed. */
export async function joinRundowns(
  before: Joined,
  { building, relay }: { building: AskRoom; relay: AskRoom },
  relayStamp: number | null,
  clock: number,
): Promise<Joined> {
  const read = await readStored(building, clock)
  const isClockSame = clock === before.clock
  if (isClockSame && read.stamp === before.building && relayStamp === before.relay) return before
  // By a clock that was set meanwhile, what stands there would have changed.
  const here = read.stamp === before.building ? { ...read, rundown: before.rundown } : read
  const there = relayStamp === before.relay ? { rundown: before.rundown, stamp: relayStamp } : await readStored(relay)

  const rundown = joined(before, there, here, clock)
  if (!rundown) return before
  const atRelay = isSame(rundown, there.rundown) ? there.stamp : await write(relay, rundown, there.stamp)
  if (atRelay === undefined) return before
  const isRightHere = isClockSame && isSame(rundown, here.rundown)
  const inBuilding = isRightHere ? here.stamp : await write(building, byClock(rundown, -clock), here.stamp)
  return inBuilding === undefined ? before : { rundown, clock, relay: atRelay, building: inBuilding }
}
