import { isRecord, records } from '#model/basics/plain-data'
import { readReplyJson } from '#model/basics/read-reply'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { executeRemoteMobileCommand } from './commands'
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

const calls = { vehicles: 'plate', kids: 'number' } as const

/** What is known of one room. */
interface Link {
  room: string
  /** The taps that ran here; the relay has yet to hear of them. */
  consumed: unknown[]
  /** The stamps of the calls seen last. Those that stood there before are old. */
  stamps?: Partial<Record<keyof typeof calls, unknown>>
}

let link: Link = { room: '', consumed: [] }

function addressOf(apiUrl: string, token: string): string {
  const joint = apiUrl.includes('?') ? '&' : '?'
  return `${apiUrl}${joint}action=sync_from_pc&token=${encodeURIComponent(token)}`
}

async function tellRelay(address: string, body: object): Promise<Record<string, unknown>> {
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

function runTaps(pending: unknown, consumed: unknown[]): void {
  for (const { id, cmd, args } of records<Record<string, unknown>>(pending)) {
    // Before it runs: one that fails must not fail again with every exchange.
    if (id) consumed.push(id)
    if (typeof cmd === 'string') executeRemoteMobileCommand(cmd, isRecord(args) ? args : {})
  }
}

function takeCalls(reply: Record<string, unknown>, { stamps }: Link): Link['stamps'] {
  const seen: Link['stamps'] = {}
  for (const target of ['vehicles', 'kids'] as const) {
    const call = isRecord(reply[target]) ? reply[target] : {}
    seen[target] = call.updatedAt
    if (!stamps || !call.updatedAt || call.updatedAt === stamps[target]) continue
    actions.handleIncomingRemoteRoleTrigger?.(target, String(call[calls[target]] ?? ''), Boolean(call.visible))
  }
  return seen
}

/** Tells the relay what is on air, and does what phones have asked there. */
export async function exchangeWithRelay(): Promise<void> {
  const { cloudEnabled, cloudApiUrl, roomToken } = state.remoteBridgeConfig
  if (!cloudEnabled || !cloudApiUrl || !roomToken) {
    // What is called until the link is back is old by then.
    link.stamps = undefined
    tellStatus(undefined)
    return
  }
  const room = addressOf(cloudApiUrl, roomToken)
  if (room !== link.room) link = { room, consumed: [] }
  const here = link
  const told = here.consumed
  try {
    const reply = await tellRelay(room, {
      token: roomToken,
      consumedCmdIds: told,
      remoteSnapshot: buildRemoteMobileSnapshot(),
      templates: callTemplates(),
    })
    // The operator may have turned to another room meanwhile, or to none.
    if (here !== link || !state.remoteBridgeConfig.cloudEnabled) return
    here.consumed = []
    tellStatus(true)
    runTaps(reply.pendingCmds, here.consumed)
    here.stamps = takeCalls(reply, here)
  } catch {
    // No reason is logged: the address in it holds the room's key.
    if (here === link) tellStatus(false)
  }
}

/** One exchange at a time: a slow relay would hand out the same taps twice. */
export function keepRelayTold(): void {
  let isWaiting = false
  setInterval(async () => {
    if (isWaiting) return
    isWaiting = true
    await exchangeWithRelay()
    isWaiting = false
  }, PERIOD)
}
