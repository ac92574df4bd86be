/*
 * Draws the card for the HTTP port and, when the machine reports LAN addresses, for the choice of
 * one of them. The two settings travel differently: the select hands its choice on by itself,
 * while the port stays in its input until the button runs the change. Both are drawn from state.
 */
import { html, nothing } from 'lit-html'
import { chooseLanAddress, lanAddresses } from '#live/outputs/lan-address'
import { setNetworkPort } from '#live/outputs/network-port'
import { state } from '#state/state'
import { select } from '#ui/controls/select'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { sectionHead } from '#ui/frame/section-head'

async function apply(): Promise<void> {
  const field = element<HTMLInputElement>('httpPortInput')
  // An empty field parses to NaN, so it becomes 8090, as does 0; "8080" stays 8080.
  const port = Number.parseInt(field.value, 10) || 8090
  try {
    // Awaited, so a port that cannot be opened ends in the catch and not in the success message.
    await setNetworkPort(port)
    showAlert(`✅ Servidor Nativo actualizado en vivo: HTTP :${port}`)
  } catch (error) {
    showAlert(`⚠️ No se pudo abrir el puerto ${port}: ${(error as Error).message}`)
  }
  // Runs after success and failure alike: the field ends on the port that state holds, whatever
  // was typed.
  field.value = String(state.serverPorts.http)
}

/** A machine may be in several networks, and the guests' browsers in one of them. */
const addressField = () => html`
  <label for="localLanIpSelect">Placa de Red / IP:</label>
  ${select({
    id: 'localLanIpSelect',
    options: lanAddresses().map(({ ip, label }) => [ip, label] as const),
    chosen: state.remoteBridgeConfig.selectedLanIp ?? '',
    choose: chooseLanAddress,
  })}
`

/** The port on which others see the outputs: another program may hold the usual one. */
export const serverCard = () => html`
  ${sectionHead('🌐 Servidor en la red')}
  <p class="remark">Por este puerto se ven las salidas desde otros equipos, con los enlaces que copia 📋.</p>
  <div class="toolbar">
    ${lanAddresses().length > 0 ? addressField() : nothing}
    <label for="httpPortInput">Puerto HTTP REST:</label>
    <input class="field small" id="httpPortInput" type="number" min="1" max="65535" .value=${String(state.serverPorts.http)} />
    <button class="btn small" id="applyServerPortsBtn" @click=${apply}>Aplicar</button>
  </div>
`
