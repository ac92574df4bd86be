import { isRecord } from '#model/basics/plain-data'
import { portsAtStart } from '#model/control/control-records'
import type { OscPacket } from '#model/desk/bridge'
import { raise } from '#state/hub'
import { parseStored } from '#state/parse-stored'
import { pressedOutside } from '#state/press'
import { state } from '#state/state'
import { inTurn } from './in-turn'
import { oneSocket, type SocketState } from './one-socket'
import { executeExternalTrigger } from './verbs'

let now: SocketState = 'closed'

export const bridgeState = (): SocketState => now

/** The program that takes commands by HTTP where the desk has no host. */
const bridge = oneSocket({
  changed(to) {
    now = to
    raise('control')
  },
  hear(text) {
    const message = parseStored(text)
    if (!isRecord(message) || message.type !== 'EXTERNAL_CMD') return
    void inTurn(() => executeExternalTrigger(pressedOutside(), String(message.cmd ?? ''), String(message.arg ?? '')))
  },
})

let address = ''

export const bridgeAddress = (): string => address

export function connectCompanionWsBridge(wanted = ''): void {
  address = wanted.trim() || 'ws://127.0.0.1:8090'
  bridge.connect(address)
}

/** Has the bridge send an OSC message; answers whether it is there. */
export const sendOscByBridge = (packet: OscPacket): boolean =>
  bridge.send(JSON.stringify({ type: 'OSC_OUT', ...packet }))

/** A plain browser takes commands if the bridge runs beside it. */
export function connectBridgeWithoutHost(): void {
  if (!window.morvaneDesktop)
    connectCompanionWsBridge(`ws://localhost:${state.serverPorts.http || portsAtStart().http}`)
}
