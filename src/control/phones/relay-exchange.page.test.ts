/*
 * Drives `exchangeWithRelay` against a stubbed `fetch` that notes each request in `asked` and
 * answers from `replies` in order. An undefined reply stands for a network that fails. The link
 * and its status live in the module and outlast a test, so each test begins with a room token of
 * its own, which makes the exchange start a new link.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { exchangeWithRelay, keepRelayTold, relayStatus } from './relay-exchange'

const called = vi.fn()
const ran = vi.fn()
let asked: { address: string; body: { consumedCmdIds: string[] } }[] = []
let replies: (object | undefined)[] = []

const set = (config: Partial<typeof state.remoteBridgeConfig>) => {
  state.remoteBridgeConfig = { ...state.remoteBridgeConfig, ...config }
}

let rooms = 0

beforeEach(() => {
  asked = []
  called.mockClear()
  ran.mockReset()
  Object.assign(actions, { handleIncomingRemoteRoleTrigger: called, stepWorshipSlide: ran })
  set({ cloudEnabled: true, cloudApiUrl: 'https://relay.test/api.php', roomToken: `iglesia ${++rooms}` })
  vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
    asked.push({ address, body: JSON.parse(body) })
    const reply = replies.shift()
    if (!reply) throw new TypeError('Failed to fetch')
    return Response.json(reply)
  })
})

async function exchange(...next: typeof replies): Promise<void> {
  replies = next
  // Needs the link turned on: an exchange that is off takes no reply from the list, and this would
  // never end.
  while (replies.length > 0) await exchangeWithRelay()
}

const tap = (id: string, cmd = 'slide_next') => ({ id, cmd, args: {} })
const consumed = () => asked.map(({ body }) => body.consumedCmdIds)

test('each tap runs once, and the relay hears of it until it has answered', async () => {
  // The second exchange finds no network and the third is refused, so both taps are told again.
  // The fourth is answered, and the fifth has nothing left to tell.
  await exchange({ ok: true, pendingCmds: [tap('1'), tap('2')] }, undefined, { ok: false }, { ok: true }, { ok: true })
  expect(ran).toHaveBeenCalledTimes(2)
  expect(consumed()).toEqual([[], ['1', '2'], ['1', '2'], ['1', '2'], []])
})

test('a tap that fails does not come back, and the ones after it wait', async () => {
  ran.mockImplementationOnce(() => {
    throw new Error('no')
  })
  // Tap 1 is noted before it runs, and its error ends the loop before tap 2. So only 1 is told as
  // consumed, and 2 runs when the relay hands it out again.
  await exchange({ ok: true, pendingCmds: [tap('1'), tap('2')] }, { ok: true, pendingCmds: [tap('2')] })
  expect(ran).toHaveBeenCalledTimes(2)
  expect(consumed()).toEqual([[], ['1']])
})

const call = (updatedAt: number, plate: string) => ({ ok: true, vehicles: { updatedAt, plate, visible: true } })

test('a call that stood there before the desk started stays where it is, and the first one of an empty room is heard', async () => {
  // Stamp 7 is only remembered by the first exchange and is unchanged in the second; 9 is new and
  // is heard.
  await exchange(call(7, 'VIEJA'), call(7, 'VIEJA'), call(9, 'AB 123 CD'))
  expect(called.mock.calls).toEqual([['vehicles', 'AB 123 CD', true]])
  set({ roomToken: 'otra' })
  // Stamp 0 means no call, but seeing it makes the next one count as new.
  await exchange(call(0, ''), call(12, 'XY 1'))
  expect(called).toHaveBeenLastCalledWith('vehicles', 'XY 1', true)
  expect(called).toHaveBeenCalledTimes(2)
})

test('the operator reads how the link is', async () => {
  await exchange({ ok: true })
  expect(relayStatus()).toBe('🟢 ONLINE')
  // The network works here: an answer without `ok: true` counts as a failed link too.
  await exchange({ ok: false, error: 'Clave de sala incorrecta' })
  expect(relayStatus()).toBe('⚠ Sin conexión')
  set({ cloudEnabled: false })
  await exchangeWithRelay()
  expect(relayStatus()).toBe('OFF')
})

test.each([
  ['https://a.test/api.php', 'https://a.test/api.php?action=sync_from_pc&token=la%20sala&_t='],
  ['https://a.test/?api=1', 'https://a.test/?api=1&action=sync_from_pc&token=la%20sala&_t='],
])('the room is asked for at %s', async (cloudApiUrl, expected) => {
  set({ cloudApiUrl, roomToken: 'la sala' })
  await exchange({ ok: true })
  expect(asked[0]?.address).toContain(expected)
  set({ roomToken: '' })
  await exchangeWithRelay()
  expect(asked).toHaveLength(1)
})

test('a relay slower than the desk asks is not asked anew, and hears at once what a tap has changed', async () => {
  // Before `keepRelayTold`, whose interval must run on the fake clock.
  vi.useFakeTimers()
  let answer = (_reply: object) => {}
  const ask = vi.fn(() => new Promise((resolve) => (answer = (reply) => resolve(Response.json(reply)))))
  vi.stubGlobal('fetch', ask)
  keepRelayTold()
  // Five periods of 1,200 pass, but the first request is still open, so the four later ticks ask
  // nothing.
  await vi.advanceTimersByTimeAsync(6000)
  expect(ask).toHaveBeenCalledTimes(1)
  answer({ ok: true, pendingCmds: [tap('1')] })
  // Far less than a period: the second request comes from the tap that ran, not from the interval.
  await vi.advanceTimersByTimeAsync(10)
  expect([ask, ran].map(({ mock }) => mock.calls.length)).toEqual([2, 1])
  vi.useRealTimers()
})
