import { raise } from '#state/hub'
import { editRemoteBridge } from '#state/remote-bridge'
import { state } from '#state/state'

let addresses: readonly { ip: string; label: string }[] = []

/** Where others in the house reach this machine, as it was last looked up. */
export const lanAddresses = () => addresses

/** The one that links name. */
export const chooseLanAddress = (selectedLanIp: string): void => editRemoteBridge({ selectedLanIp })

/** The address kept may be another computer's, or yesterday's: then links name one that this machine has now. */
export async function findLanAddress(): Promise<void> {
  // A link that names the address known so far is better than none.
  const answer = (await window.morvaneDesktop?.getLanIps().catch(() => [])) ?? []
  addresses = answer.filter((entry) => typeof entry !== 'string')
  raise('control')
  const [first] = addresses
  const { selectedLanIp } = state.remoteBridgeConfig
  if (!first || selectedLanIp === '__MANUAL__' || addresses.some(({ ip }) => ip === selectedLanIp)) return
  chooseLanAddress(first.ip)
}
