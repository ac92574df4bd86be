import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** Shows the outputs on another port of this machine. Where that one is taken it fails, and all stays as it is. */
export async function setNetworkPort(http: number): Promise<void> {
  const answer = await window.morvaneDesktop?.setServerPorts({ http })
  if (answer?.ok === false) throw new Error(answer.error)
  state.serverPorts = { ...state.serverPorts, http }
  save('serverPorts')
  raise('control', 'outputs')
}

/** The host starts with the usual port. */
export function bringBackNetworkPort(): void {
  if (state.IS_COMPANION_CONTROL_WIN) return
  setNetworkPort(state.serverPorts.http).catch((error) => console.warn('The network port is taken:', error))
}
