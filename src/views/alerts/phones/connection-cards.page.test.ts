/*
 * Checks the address on the first card of each list, in the building and anywhere, for a filled
 * configuration and for one that needs the fallbacks.
 */
import { expect, test } from 'vitest'
import type { RemoteBridgeConfig } from '#model/control/control-records'
import { state } from '#state/state'
import { cardsAnywhere, cardsInBuilding } from './connection-cards'

test.each<[string, Partial<RemoteBridgeConfig>, string, string]>([
  [
    'a chosen network and a key with a blank',
    { selectedLanIp: '192.168.0.7', cloudBaseUrl: 'https://aldea.test/luz/', roomToken: 'la sala' },
    'http://192.168.0.7:8090/remoto',
    'https://aldea.test/luz/remoto.html?token=la%20sala',
  ],
  [
    'a typed address that is still empty, and emptied fields',
    { selectedLanIp: '__MANUAL__', customManualIp: '', cloudBaseUrl: '', roomToken: '' },
    'http://192.168.1.100:8090/remoto',
    'https://relay.zolva.example/studio/remoto.html?token=kav7391',
  ],
])('with %s the codes lead to the pages', (_what, config, inBuilding, anywhere) => {
  // Each case is laid over the configuration already in the state, so fields it does not name keep
  // their values. The change stays for the next case, which is why both cases set the address,
  // folder and token they depend on.
  state.remoteBridgeConfig = { ...state.remoteBridgeConfig, ...config }
  expect([cardsInBuilding()[0]?.address, cardsAnywhere()[0]?.address]).toEqual([inBuilding, anywhere])
})
