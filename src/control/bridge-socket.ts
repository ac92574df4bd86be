import { isRecord } from '#model/basics/plain-data'
import type { OscPacket } from '#model/desk/bridge'
import { raise } from '#state/hub'
import { parseStored } from '#state/parse-stored'
import { oneSocket, type SocketState } from './one-socket'
import { executeExternalTrigger } from './verbs'

let now: SocketState = 'closed'

export const bridgeState = (): SocketState => now

/** The program that takes commands by HTTP where the desk has no host. */
const bridge = oneSocket({
  changed(state) {
    now = state
    raise('control')
  },
  hear(text) {
    const message = parseStored(text)
    if (!isRecord(message) || message.type !== 'EXTERNAL_CMD') return
    executeExternalTrigger(String(message.cmd ?? ''), String(message.arg ?? ''))
  },
})

export const connectCompanionWsBridge = (address: string): void =>
  bridge.connect(address.trim() || 'ws://127.0.0.1:8090')

/** Has the bridge send an OSC message; answers whether it is there. */
export const sendOscByBridge = (packet: OscPacket): boolean =>
  bridge.send(JSON.stringify({ type: 'OSC_OUT', ...packet }))
