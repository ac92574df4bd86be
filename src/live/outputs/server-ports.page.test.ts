/*
 * Plays a host that opens some ports and refuses others, and checks the messages, the ports kept
 * in state and the later retry. The module remembers the last answer between tests, so their order
 * matters.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { getEffectiveBrowserOutputUrl } from './network'
import { openPorts, portTroubles, setServerPorts } from './server-ports'

afterEach(() => vi.unstubAllGlobals())

test('links name the port that the host has opened, never one that was taken', async () => {
  const answer = vi.fn().mockResolvedValue({ ok: true, serverPorts: { http: 9000, osc: 9001 } })
  vi.stubGlobal('morvaneDesktop', { setServerPorts: answer })
  expect(await setServerPorts({ http: 9000, osc: 9001 })).toEqual([])
  expect(getEffectiveBrowserOutputUrl('main')).toContain(':9000/out/main')

  // HTTP stays on 9000 because the host did not open 9002, while OSC moves to 9003: each port is
  // settled by itself.
  answer.mockResolvedValue({ ok: true, serverPorts: { http: 9000, osc: 9003 }, refused: { http: 'EADDRINUSE' } })
  expect(await setServerPorts({ http: 9002, osc: 9003 })).toEqual(['Otro programa ocupa el puerto HTTP 9002'])
  expect(state.serverPorts).toEqual({ http: 9000, osc: 9003 })
  expect(openPorts()).toEqual({ http: 9000, osc: 9003 })
})

test('a chosen port that is taken is tried until it opens, and the reason stands there meanwhile', async () => {
  // Just the timeouts are faked; promises and the lock go on as usual. The real timers return
  // before expect.poll, which needs them to wait.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  state.serverPorts = { http: 9100, osc: 8091 }
  const taken = { ok: true, serverPorts: { http: 8090, osc: 8091 }, refused: { http: 'EADDRINUSE' } }
  const answer = vi.fn().mockResolvedValue(taken)
  vi.stubGlobal('morvaneDesktop', { setServerPorts: answer })
  await setServerPorts(state.serverPorts)
  expect(portTroubles()).toEqual(['Otro programa ocupa el puerto HTTP 9100'])
  expect(openPorts()?.http).toBe(8090)

  answer.mockResolvedValue({ ok: true, serverPorts: { http: 9100, osc: 8091 } })
  // This is the whole pause before a retry, which asks with besides set to true.
  vi.advanceTimersByTime(5000)
  vi.useRealTimers()
  await expect.poll(portTroubles).toEqual([])
  expect(answer).toHaveBeenLastCalledWith({ http: 9100, osc: 8091, besides: true })
})

test('a port that does not exist is called so', async () => {
  // The message names the wanted 99999, while state falls back to 9100, which is open, so no retry
  // follows.
  const answer = { ok: true, serverPorts: { http: 9100, osc: 8091 }, refused: { http: 'ERR_SOCKET_BAD_PORT' } }
  vi.stubGlobal('morvaneDesktop', { setServerPorts: async () => answer })
  expect(await setServerPorts({ http: 99999, osc: 8091 })).toEqual([expect.stringContaining('99999 no existe')])
})
