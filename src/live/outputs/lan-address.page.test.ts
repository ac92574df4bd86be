/*
 * Checks which address findLanAddress leaves in the settings for a given earlier choice.
 */
import { expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { findLanAddress } from './lan-address'

// Loopback and an address this machine lacks give way to the first network address; a listed one
// and the manual mark stay.
test.each([
  ['a new machine', '127.0.0.1', '192.168.0.7'],
  ['one with the settings of another computer', '10.1.1.1', '192.168.0.7'],
  ['one whose second network was chosen', '172.16.0.7', '172.16.0.7'],
  ['one reached by a typed address', '__MANUAL__', '__MANUAL__'],
])('links from %s lead there from other computers', async (_machine, selectedLanIp, expected) => {
  // Plain strings and labelled records are mixed, so both forms must be understood.
  const getLanIps = async () => [
    '127.0.0.1',
    { ip: '192.168.0.7', label: 'eth0' },
    { ip: '172.16.0.7', label: 'wlan0' },
  ]
  vi.stubGlobal('morvaneDesktop', { getLanIps })
  state.remoteBridgeConfig = { ...state.remoteBridgeConfig, selectedLanIp }
  await findLanAddress()
  expect(state.remoteBridgeConfig.selectedLanIp).toBe(expected)
  vi.unstubAllGlobals()
})
