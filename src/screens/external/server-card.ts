/*
 * Draws the card where the operator sets the HTTP port; pressing the button applies the number,
 * and an alert tells whether the port could be opened.
 */
import { html } from 'lit-html'
import { setNetworkPort } from '#live/outputs/network-port'
import { state } from '#state/state'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/element'
import { sectionHead } from '#ui/section-head'

async function apply(): Promise<void> {
  const field = element<HTMLInputElement>('httpPortInput')
  // An empty field gives NaN, and NaN and 0 both fall back to 8090.
  const port = Number.parseInt(field.value, 10) || 8090
  try {
    await setNetworkPort(port)
    showAlert(`✅ Servidor Nativo actualizado en vivo: HTTP :${port}`)
  } catch (error) {
    showAlert(`⚠️ No se pudo abrir el puerto ${port}: ${(error as Error).message}`)
  }
  // Reached after success and failure alike, so the field shows the port that the state holds, not
  // the one typed.
  field.value = String(state.serverPorts.http)
}

/** The port on which others see the outputs: another program may hold the usual one. */
export const serverCard = () => html`
  ${sectionHead('🌐 Servidor en la red')}
  <p class="remark">Por este puerto se ven las salidas desde otros equipos, con los enlaces que copia 📋.</p>
  <div class="toolbar">
    <label for="httpPortInput">Puerto HTTP REST:</label>
    <input class="field small" id="httpPortInput" type="number" min="1" max="65535" .value=${String(state.serverPorts.http)} />
    <button class="btn small" id="applyServerPortsBtn" @click=${apply}>Aplicar</button>
  </div>
`
