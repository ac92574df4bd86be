import { afterEach, expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { getEffectiveBrowserOutputUrl } from './network'
import { openPorts, setServerPorts } from './server-ports'

afterEach(() => vi.unstubAllGlobals())

test('links name the port that the host has opened, never one that was taken', async () => {
  const answer = vi.fn().mockResolvedValue({ ok: true, serverPorts: { http: 9000, osc: 9001 } })
  vi.stubGlobal('morvaneDesktop', { setServerPorts: answer })
  expect(await setServerPorts({ http: 9000, osc: 9001 })).toEqual([])
  expect(getEffectiveBrowserOutputUrl('main')).toContain(':9000/out/main')

  answer.mockResolvedValue({ ok: true, serverPorts: { http: 9000, osc: 9003 } })
  expect(await setServerPorts({ http: 9002, osc: 9003 })).toEqual(['HTTP 9002'])
  expect(state.serverPorts).toEqual({ http: 9000, osc: 9003 })
  expect(openPorts()).toEqual({ http: 9000, osc: 9003 })
})
