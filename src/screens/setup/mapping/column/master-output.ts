/*
 * A row for the whole master picture, with a button that opens its window and one that switches
 * the test card on and off.
 */
import { html } from 'lit-html'
import { broadcastState } from '#live/live-sync'
import { openMainOutput1MasterPopup } from '#live/outputs/open-output'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/label'
import { testButton } from './screen-row'

function toggleTestCard(): void {
  // Flipped before the two calls below, so that whoever reads the state because of them finds the
  // new value.
  state.showTestCard = !state.showTestCard
  raise('setup')
  broadcastState()
}

/** The window of the whole master picture, and the test card that covers every output. */
export const masterOutput = () => html`
  <div class="screen-row">
    <span class="screen-title"><b>1. Output 1 Master</b><span>LED / Proyector</span></span>
    ${testButton(state.showTestCard, '📺 Test Card Master', toggleTestCard, 'testCardBtn')}
    <button class="btn small" title="Abrir ventana dedicada Output 1 Master" @click=${openMainOutput1MasterPopup}>
      ${label('⧉ Ventana')}
    </button>
  </div>
`
