import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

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
  const { http } = state.serverPorts
  setNetworkPort(http).catch((error) => {
    console.warn('The network port is taken:', error)
    showStatusHint(
      `⚠️ El puerto ${http} está ocupado: los enlaces de red de las salidas no responden. Elegí otro en Control Externo.`,
    )
  })
}
