import { chance } from '#model/basics/chance'
import { isRecord, records } from '#model/basics/plain-data'
import { readReplyJson } from '#model/basics/read-reply'
import { calledBy } from '#model/phones/remote-snapshot'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { executeRemoteMobileCommand } from './commands'
import { type AskRoom, type Joined, joinRundowns } from './join-rundowns'
import { keepJoined, keptJoined } from './kept-joined'
import { buildRemoteMobileSnapshot, callTemplates } from './snapshot'

/** Milliseconds from one exchange to the next. */
const PERIOD = 1200
/** A relay that never answers is asked anew after this time. */
const PATIENCE = 10_000

/** Whether the last exchange worked; unknown until the first one has. */
let isOnline: boolean | undefined

/** How the link to the relay is, in the words that the operator reads. */
export function relayStatus(): string {
  if (!state.remoteBridgeConfig.cloudEnabled) return 'OFF'
  if (isOnline === undefined) return 'CONECTANDO...'
  return isOnline ? '🟢 ONLINE' : '⚠ Sin conexión'
}

function tellStatus(next: typeof isOnline): void {
  if (next === isOnline) return
  isOnline = next
  raise('control')
}

/** What is known of one room. */
interface Link {
  room: string
  /** The taps that ran here; the relay has yet to hear of them. */
  consumed: unknown[]
  /** The stamps of the calls seen last. Those that stood there before are old. */
  stamps?: Partial<Record<keyof typeof calledBy, unknown>>
  /** The crew's rundown, which the phones in the building share with those elsewhere. */
  joined: Joined
  isJoining: boolean
}

const newLink = (room: string): Link => ({ room, consumed: [], joined: keptJoined(room), isJoining: false })

let link = newLink('')

function addressOf(apiUrl: string, token: string, action: string): string {
  const joint = apiUrl.includes('?') ? '&' : '?'
  return `${apiUrl}${joint}action=${action}&token=${encodeURIComponent(token)}`
}

async function askRelay(address: string, body: object): Promise<Record<string, unknown>> {
  const response = await fetch(`${address}&_t=${Date.now()}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
    signal: AbortSignal.timeout(PATIENCE),
  })
  const reply = await readReplyJson(response)
  // A wrong key, most of the time.
  if (!isRecord(reply) || reply.ok !== true) throw new Error('The relay refuses the room')
  return reply
}

/** Answers whether there were any. */
function runTaps(pending: unknown, consumed: unknown[]): boolean {
  for (const { id, cmd, args } of records<Record<string, unknown>>(pending)) {
    // Before it runs: one that fails must not fail again with every exchange.
    if (id) consumed.push(id)
    if (typeof cmd === 'string') executeRemoteMobileCommand(cmd, isRecord(args) ? args : {})
  }
  return consumed.length > 0
}

function takeCalls(reply: Record<string, unknown>, { stamps }: Link): Link['stamps'] {
  const seen: Link['stamps'] = {}
  for (const target of ['vehicles', 'kids'] as const) {
    const call = isRecord(reply[target]) ? reply[target] : {}
    seen[target] = call.updatedAt
    if (!stamps || !call.updatedAt || call.updatedAt === stamps[target]) continue
    actions.handleIncomingRemoteRoleTrigger?.(target, String(call[calledBy[target]] ?? ''), Boolean(call.visible))
  }
  return seen
}

/** Milliseconds: clocks that differ by less count as one. */
const SAME_CLOCK = 1000

/** How far the relay's clock is ahead, in whole seconds: that is how countdowns end. The slower an answer, the less it tells of it. */
function clockOf(reply: Record<string, unknown>, askedAt: number, before: number): number {
  const oneWay = (chance.monotonic() - askedAt) / 2
  const ahead = Number(reply.timerClockMs) - askedAt - oneWay
  return Math.abs(ahead - before) < SAME_CLOCK + oneWay ? before : Math.round(ahead / 1000) * 1000
}

async function shareRundown(
  here: Link,
  relay: AskRoom,
  reply: Record<string, unknown>,
  askedAt: number,
): Promise<void> {
  const host = window.morvaneDesktop
  if (!host || here.isJoining || typeof reply.timerClockMs !== 'number') return
  here.isJoining = true
  const stamp = typeof reply.productionUpdatedAt === 'number' ? reply.productionUpdatedAt : null
  const clock = clockOf(reply, askedAt, here.joined.clock)
  const keep = (joined: Joined) => {
    here.joined = joined
    keepJoined(here.room, joined)
  }
  // One that fails is tried again after the next exchange.
  await joinRundowns(here.joined, { building: host.askRoom, relay }, stamp, clock, keep).catch(() => {})
  here.isJoining = false
}

/** Tells the relay what is on air, does what phones have asked there, and answers whether that was anything. */
export async function exchangeWithRelay(): Promise<boolean> {
  const { cloudEnabled, cloudApiUrl, roomToken } = state.remoteBridgeConfig
  if (!cloudEnabled || !cloudApiUrl || !roomToken) {
    // What is called until the link is back is old by then.
    link.stamps = undefined
    tellStatus(undefined)
    return false
  }
  const ask: AskRoom = (action, body) => askRelay(addressOf(cloudApiUrl, roomToken, action), body)
  const room = `${cloudApiUrl} ${roomToken}`
  if (room !== link.room) link = newLink(room)
  const here = link
  const told = here.consumed
  try {
    const askedAt = chance.monotonic()
    const reply = await ask('sync_from_pc', {
      token: roomToken,
      consumedCmdIds: told,
      remoteSnapshot: buildRemoteMobileSnapshot(),
      templates: callTemplates(),
    })
    // The operator may have turned to another room meanwhile, or to none.
    if (here !== link || !state.remoteBridgeConfig.cloudEnabled) return false
    here.consumed = []
    tellStatus(true)
    void shareRundown(here, ask, reply, askedAt)
    const hasRun = runTaps(reply.pendingCmds, here.consumed)
    here.stamps = takeCalls(reply, here)
    return hasRun
  } catch {
    // No reason is logged: the address in it holds the room's key.
    if (here === link) tellStatus(false)
    return false
  }
}

/** One exchange at a time: a slow relay would hand out the same taps twice. */
export function keepRelayTold(): void {
  let isWaiting = false
  setInterval(async () => {
    if (isWaiting) return
    isWaiting = true
    // Who has pressed looks at the phone for the answer, and may press again.
    while (await exchangeWithRelay());
    isWaiting = false
  }, PERIOD)
}
