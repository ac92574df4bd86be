/*
 * Uses a stubbed desktop host to check that setNetworkPort keeps a port in state, and so in the
 * links, once the host has accepted it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { getEffectiveBrowserOutputUrl } from './network'
import { setNetworkPort } from './network-port'

afterEach(() => vi.unstubAllGlobals())

test('links name the port that the host has opened, never one that was taken', async () => {
  const setServerPorts = vi.fn().mockResolvedValue({ ok: true })
  vi.stubGlobal('morvaneDesktop', { setServerPorts })
  await setNetworkPort(9000)
  expect(getEffectiveBrowserOutputUrl('main')).toContain(':9000/out/main')

  // The refusal throws before state.serverPorts is assigned, so 9000 stays.
  setServerPorts.mockResolvedValue({ ok: false, error: 'EADDRINUSE' })
  await expect(setNetworkPort(9001)).rejects.toThrow('EADDRINUSE')
  expect(state.serverPorts.http).toBe(9000)
})
