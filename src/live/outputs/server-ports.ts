import { portsAtStart } from '#model/control/control-records'
import type { ServerPorts } from '#model/desk/bridge'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

let open: ServerPorts | undefined

/** The ports on which the host answers for now; nothing without a host. */
export const openPorts = (): ServerPorts | undefined => open

const names = { http: 'HTTP', osc: 'OSC' }

/** Opens these ports on this machine and answers those that were taken, as "HTTP 8090". There the one before stays in use. */
export async function setServerPorts(wanted: ServerPorts): Promise<string[]> {
  open = (await window.morvaneDesktop?.setServerPorts(wanted))?.serverPorts
  const before = state.serverPorts
  const fields = ['http', 'osc'] as const
  const taken = fields.filter((field) => open && open[field] !== wanted[field])
  state.serverPorts = { ...wanted, ...Object.fromEntries(taken.map((field) => [field, before[field]])) }
  save('serverPorts')
  raise('control', 'outputs')
  return taken.map((field) => `${names[field]} ${wanted[field]}`)
}

/** The host starts with the usual ports. */
export async function bringBackServerPorts(): Promise<void> {
  const { http, osc } = portsAtStart()
  const taken = await setServerPorts({ http: state.serverPorts.http || http, osc: state.serverPorts.osc || osc })
  if (taken.length === 0) return
  showStatusHint(`⚠️ Otro programa ocupa el puerto ${taken.join(' y ')}: elegí otro en Control Externo.`)
}
