import { chance } from '#model/basics/chance'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { openPorts } from './server-ports'

/** Where a browser on the network finds an output. */
export function getEffectiveBrowserOutputUrl(outKey: string): string {
  const { selectedLanIp, customManualIp } = state.remoteBridgeConfig
  const chosen = selectedLanIp === '__MANUAL__' ? '' : selectedLanIp
  return `http://${chosen || customManualIp || '127.0.0.1'}:${openPorts()?.http || state.serverPorts.http || 8090}/out/${outKey}`
}

/** Somebody watches this output, or is about to: it is drawn for him for the next seconds. */
export function noteViewer(outKey: string): void {
  state.browserOutActiveSubscribers[outKey] = chance.monotonic()
}

const announce = (outKey: string, enabled: boolean) => window.morvaneDesktop?.toggleNdiOutput({ outKey, enabled })

/** All that can be watched, by output key. */
export const outputKeys = (): string[] => [
  'main',
  'stream',
  ...state.screens.map(({ id }) => `screen/${id}`),
  ...Object.keys(state.secondaryOutputsConfig).map((key) => `sec/${key}`),
]

/** Keeps an output on the network also while nobody watches, or no longer. */
export async function toggleOutputNdiChannel(outKey: string): Promise<void> {
  const enabled = !state.ndiEnabledState[outKey]
  state.ndiEnabledState = { ...state.ndiEnabledState, [outKey]: enabled }
  save('ndiEnabledState')
  raise('outputs')
  await announce(outKey, enabled)
}

export function announceNdiOutputs(): void {
  for (const [outKey, enabled] of Object.entries(state.ndiEnabledState)) if (enabled) announce(outKey, true)
}
