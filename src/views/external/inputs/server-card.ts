import { html } from 'lit-html'
import { openPorts, setServerPorts } from '#live/outputs/server-ports'
import { portsAtStart } from '#model/control/control-records'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'

const portIn = (id: string, otherwise: number) => Number.parseInt(element<HTMLInputElement>(id).value, 10) || otherwise

async function apply(): Promise<void> {
  const { http, osc } = portsAtStart()
  const taken = await setServerPorts({ http: portIn('httpPortInput', http), osc: portIn('oscPortInput', osc) })
  const now = state.serverPorts
  element<HTMLInputElement>('httpPortInput').value = String(now.http)
  element<HTMLInputElement>('oscPortInput').value = String(now.osc)
  if (taken.length > 0) showAlert(`⚠️ Otro programa ocupa el puerto ${taken.join(' y ')}. Elegí otro.`)
  else if (openPorts()) showAlert(`✅ Servidor Nativo actualizado en vivo: HTTP :${now.http} | OSC UDP :${now.osc}`)
  else
    showAlert(
      `✅ Puertos guardados (: ${now.http} / : ${now.osc}). Podés descargar el puente Node.js actualizado con ese puerto.`,
    )
}

/** Names the ports that answer, whatever was wished for. */
function status() {
  const open = openPorts()
  if (!open) return 'Podés personalizar los puertos HTTP REST (Bitfocus Companion) y OSC UDP aquí mismo.'
  const http = html`Bitfocus Companion HTTP REST en <code>http://127.0.0.1:${open.http}</code>`
  const osc = html`OSC UDP en puerto <code>${open.osc}</code>`
  if (open.http && open.osc)
    return html`<b>🟢 Servidor Nativo Integrado Activo:</b> ${http} y ${osc} listos automáticamente.`
  const [works, missing] = open.http ? [http, 'OSC UDP'] : [open.osc ? osc : 'nada', 'HTTP REST']
  return html`<b>⚠️ El puerto de ${missing} está ocupado:</b> elegí otro. Responde ${works}.`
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

/** Where control surfaces, lighting desks and other programs reach the desk. */
export const serverCard = () => html`
  ${sectionHead(
    '🌐 Companion, OSC y red',
    html`<small id="runtimeModeBadge">${window.morvaneDesktop ? '⚡ DESKTOP GPU EXE' : 'Web / App'}</small>`,
  )}
  <p class="remark" id="serverCompanionStatusText">${status()}</p>
  <div class="toolbar">
    ${port('httpPortInput', 'Puerto HTTP REST:', state.serverPorts.http || portsAtStart().http)}
    ${port('oscPortInput', 'Puerto OSC UDP:', state.serverPorts.osc || portsAtStart().osc)}
    <button class="btn small" id="applyServerPortsBtn" @click=${pressOnce(apply)}>Aplicar</button>
  </div>
  ${endpoints({ http: state.serverPorts.http || portsAtStart().http, osc: state.serverPorts.osc || portsAtStart().osc })}
`
