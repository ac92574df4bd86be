import { portsAtStart } from '#model/control/control-records'
import type { ServerPorts } from '#model/desk/bridge'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'

/** Milliseconds until a port that did not open is tried again. */
const PAUSE = 5000

let open: ServerPorts | undefined
let refused: Partial<Record<keyof ServerPorts, string>> = {}

/** The ports on which the host answers for now; nothing without a host. */
export const openPorts = (): ServerPorts | undefined => open

const names = { http: 'HTTP', osc: 'OSC' }
const fields = ['http', 'osc'] as const

const closedOf = (wanted: ServerPorts) => fields.filter((field) => open && open[field] !== wanted[field])

function reason(field: keyof ServerPorts, wanted: ServerPorts): string {
  const port = `${names[field]} ${wanted[field]}`
  const code = refused[field]
  if (code === 'EADDRINUSE') return `Otro programa ocupa el puerto ${port}`
  if (code === 'EACCES') return `El sistema no permite usar el puerto ${port}`
  if (code === 'ERR_SOCKET_BAD_PORT') return `El puerto ${port} no existe: van del 1 al 65535`
  return `El puerto ${port} no se abrió (${code ?? 'sin respuesta'})`
}

/** Why the chosen ports are not those that answer, a sentence for each. */
export const portTroubles = (): string[] => closedOf(state.serverPorts).map((field) => reason(field, state.serverPorts))

async function ask(wanted: ServerPorts, besides: boolean): Promise<void> {
  const answer = await window.morvaneDesktop?.setServerPorts({ ...wanted, besides })
  open = answer && { ...answer.serverPorts }
  refused = answer?.refused ?? {}
}

/** One at a time: a late try must not undo what the operator has chosen since. */
const inTurn = <T>(work: () => Promise<T>): Promise<T> => navigator.locks.request('server ports', work)

async function tryAgain(): Promise<void> {
  const before = portTroubles().join()
  if (!before) return
  await ask(state.serverPorts, true)
  if (portTroubles().join() !== before) raise('control', 'outputs')
}

let timer = 0

function keepTrying(): void {
  clearTimeout(timer)
  if (portTroubles().length === 0) return
  timer = window.setTimeout(() => inTurn(tryAgain).catch(console.warn).finally(keepTrying), PAUSE)
}

/** Opens these ports on this machine and answers why some did not open. There the one before stays the chosen one. */
export async function setServerPorts(wanted: ServerPorts): Promise<string[]> {
  const reasons = await inTurn(async () => {
    await ask(wanted, false)
    const before = state.serverPorts
    const closed = closedOf(wanted)
    const why = closed.map((field) => reason(field, wanted))
    state.serverPorts = { ...wanted, ...Object.fromEntries(closed.map((field) => [field, before[field]])) }
    // The one before may have been closed as well, for a reason of its own.
    if (closed.some((field) => before[field] !== wanted[field])) await tryAgain()
    return why
  })
  save('serverPorts')
  raise('control', 'outputs')
  keepTrying()
  return reasons
}

/** The host starts with the usual ports. */
export async function bringBackServerPorts(): Promise<void> {
  const { http, osc } = portsAtStart()
  const reasons = await setServerPorts({ http: state.serverPorts.http || http, osc: state.serverPorts.osc || osc })
  if (reasons.length > 0) showStatusHint(`⚠️ ${reasons.join('. ')}. Mirá Control Externo.`)
}
