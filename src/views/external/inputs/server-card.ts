/*
 * Lets the user set the HTTP and OSC ports, shows which of them answer and lists the addresses for
 * control surfaces. It also connects to a WebSocket bridge or downloads the script for one. Typed
 * ports stay in their inputs until the apply button reads them; setServerPorts then settles them,
 * and what stands in the state afterwards is written back. The status line goes by the ports that
 * are really open, while the inputs and the example addresses go by the ones in the state.
 */
import { html } from 'lit-html'
import { companionBridge } from '#control/bridge-script'
import { bridgeAddress, bridgeState, connectCompanionWsBridge } from '#control/bridge-socket'
import { openPorts, portTroubles, setServerPorts } from '#live/outputs/server-ports'
import { reasonOf } from '#model/basics/reason-of'
import { portsAtStart } from '#model/control/control-records'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'
import { isElsewhere } from '../main-alone'

/**
 * Empty or unreadable text gives NaN, and that as well as 0 falls back to the second argument.
 * Digits at the start are enough: "9000x" gives 9000.
 */
const typedPort = (id: string, otherwise: number) =>
  Number.parseInt(element<HTMLInputElement>(id).value, 10) || otherwise

/**
 * Reads both inputs before waiting, then reports one of three results: a refusal, a native server
 * that is now updated, or ports that were merely stored because no server runs here.
 */
async function apply(): Promise<void> {
  const { http, osc } = portsAtStart()
  const refused = await setServerPorts({ http: typedPort('httpPortInput', http), osc: typedPort('oscPortInput', osc) })
  const now = state.serverPorts
  // The inputs are written by hand because lit-html sets a bound value only when it differs from
  // the one it rendered last. If 9000 is refused and the state stays at 8090, a redraw alone would
  // leave 9000 standing.
  element<HTMLInputElement>('httpPortInput').value = String(now.http)
  element<HTMLInputElement>('oscPortInput').value = String(now.osc)
  // Refusals come first, since a server can be open and still have turned down one of the two
  // ports.
  if (refused.length > 0) showAlert(`⚠️ ${refused.join('. ')}. Elegí otro.`)
  else if (openPorts()) showAlert(`✅ Servidor Nativo actualizado en vivo: HTTP :${now.http} | OSC UDP :${now.osc}`)
  else
    showAlert(
      `✅ Puertos guardados (: ${now.http} / : ${now.osc}). Podés descargar el puente Node.js actualizado con ese puerto.`,
    )
}

/** Names the ports that answer, whatever was wished for. */
function status() {
  // No open ports means no native server, so only the general hint is shown.
  const open = openPorts()
  if (!open) return 'Podés personalizar los puertos HTTP REST (Bitfocus Companion) y OSC UDP aquí mismo.'
  const http = html`Bitfocus Companion HTTP REST en <code>http://127.0.0.1:${open.http}</code>`
  const osc = html`OSC UDP en puerto <code>${open.osc}</code>`
  const troubles = portTroubles()
  if (troubles.length === 0)
    return html`<b>🟢 Servidor Nativo Integrado Activo:</b> ${http} y ${osc} listos automáticamente.`
  // A port that is not open is falsy and drops out. With HTTP at 0 and OSC open, only the OSC
  // sentence follows the troubles.
  const works = [open.http && http, open.osc && osc].filter(Boolean).map((each) => html` Responde ${each}.`)
  return html`<b>⚠️ ${troubles.join('. ')}.</b> Se sigue intentando; también podés elegir otro.${works}`
}

const port = (id: string, text: string, value: number) => html`
  <label for=${id}>${text}</label>
  <input class="field small port" id=${id} type="number" min="1" max="65535" .value=${String(value)} />
`

const paths = ['take', 'slide_next', 'slide_prev', 'blackout', 'overlays']

const endpoints = ({ http, osc }: typeof state.serverPorts) => html`
  <div class="endpoints" id="companionEndpointsBox">
    <b>HTTP GET / POST (Puerto ${http}):</b>
    ${paths.map((path) => html`<code>http://127.0.0.1:${http}/api/${path}</code>`)}
    <b>OSC UDP (Puerto ${osc}):</b>
    <code>/zolvavj/take · /zolvavj/slide_next · /zolvavj/slide_prev</code>
  </div>
`

/**
 * The address is read at the press, so what the user typed over the suggested one counts.
 */
const connect = () => connectCompanionWsBridge(element<HTMLInputElement>('wsBridgeUrlInput').value)

const portIn = (address: string) => URL.parse(address)?.port || '8090'

/** For a desk without a host. */
const bridge = (http: number) => html`
  <div class="toolbar">
    <input
      class="field small"
      id="wsBridgeUrlInput"
      aria-label="Dirección del puente WebSocket"
      .value=${`ws://localhost:${http}`}
    />
    <button class="btn small" id="connectWsBridgeBtn" ?disabled=${isElsewhere()} @click=${pressOnce(connect)}>
      ${label(bridgeState() === 'open' ? `🟢 Conectado :${portIn(bridgeAddress())}` : '🔌 Conectar WS')}
    </button>
    <button
      class="btn quiet small"
      id="downloadCompanionServerBtn"
      title="Para usar Companion sin el programa de escritorio: recibe HTTP y se lo pasa a esta consola"
      @click=${pressOnce(downloadCompanionBridgeServer)}
    >
      ${label('⬇ Descargar puente')}
    </button>
  </div>
`

/**
 * Building the script can fail, and the reason is then shown in a message; otherwise the rejected
 * promise would go unnoticed by the user.
 */
async function downloadCompanionBridgeServer(): Promise<void> {
  try {
    download(await companionBridge())
  } catch (error) {
    showAlert(`⚠️ No se pudo armar el puente: ${reasonOf(error)}`)
  }
}

/** Where control surfaces, lighting desks and other programs reach the desk. */
export function serverCard() {
  const usual = portsAtStart()
  // A port that is 0 or not set is replaced by its starting value, each on its own, so the inputs
  // and the addresses below show the same usable numbers.
  const ports = { http: state.serverPorts.http || usual.http, osc: state.serverPorts.osc || usual.osc }
  return html`
    ${sectionHead(
      '🌐 Companion, OSC y red',
      html`<small id="runtimeModeBadge">${window.morvaneDesktop ? '⚡ DESKTOP GPU EXE' : 'Web / App'}</small>`,
    )}
    <p class="remark" id="serverCompanionStatusText">${status()}</p>
    <div class="toolbar">
      ${port('httpPortInput', 'Puerto HTTP REST:', ports.http)}
      ${port('oscPortInput', 'Puerto OSC UDP:', ports.osc)}
      <button class="btn small" id="applyServerPortsBtn" @click=${pressOnce(apply)}>Aplicar</button>
    </div>
    ${endpoints(ports)}
    ${bridge(ports.http)}
  `
}
