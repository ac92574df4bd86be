import { html, nothing } from 'lit-html'
import { state } from '#state/state'

/** Devices and other programs are connected to the main console: with both, one note would take twice. */
export const isElsewhere = (): boolean => state.IS_COMPANION_CONTROL_WIN

export const whereToConnect = () =>
  isElsewhere() ? html`<p class="remark">Se conecta y se prueba en la consola principal.</p>` : nothing
