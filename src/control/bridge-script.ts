/*
 * Puts together a script for the operator to download: instructions, two constants with this
 * desk's port and address, and then the fetched program. The constants come first, so that they
 * have their values before the rest runs.
 */
import { portsAtStart } from '#model/control/control-records'
import { state } from '#state/state'

const about = `/**
 * Zolva VJ Studio: puente HTTP y WebSocket para Bitfocus Companion, Stream Deck y OSC.
 *
 * 1. Instalá el paquete WebSocket en esta carpeta:  npm install ws
 * 2. Iniciá el puente:  node zolvavj-companion-bridge.js
 * 3. En Control Externo tocá "🔌 Conectar WS" con la dirección ws://localhost:8090
 *
 * Direcciones para los botones:
 *   http://localhost:8090/api/take
 *   http://localhost:8090/api/blackout
 *   http://localhost:8090/api/logo
 *   http://localhost:8090/api/overlays
 *   http://localhost:8090/api/flash
 *   http://localhost:8090/api/preset/0
 *   http://localhost:8090/api/overlay/0
 */
`

/** The program that takes commands where the desk has no host, for the port of this desk. */
export async function companionBridge(): Promise<File> {
  const script = await fetch('companion-bridge.js')
  // fetch resolves on a 404 as well, and the error page would end up inside the script.
  if (!script.ok) throw new Error(`companion-bridge.js: ${script.status}`)
  const port = Number(state.serverPorts.http) || portsAtStart().http
  // Written as a JSON literal, so that a quote in the address can't break the script.
  const address = JSON.stringify(state.remoteBridgeConfig.customManualIp)
  const parts = [about, `const PORT = ${port}\nconst ADDRESS = ${address}\n\n`, await script.text()]
  return new File(parts, 'zolvavj-companion-bridge.js', { type: 'application/javascript' })
}
