/*
 * Counts the open output windows for the tab labels, and offers the switch and the button that
 * concern the outputs together. It reads the state at each drawing and keeps nothing itself.
 */
import { html } from 'lit-html'
import { closeAllActiveOutputsNow } from '#live/outputs/registry'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { label } from '#ui/controls/label'

const isForStage = (windowName: string) => windowName.startsWith('ZOLVA_SecOut_')

/** How many windows of a tab stand open, behind its name. */
export function openCount(tab: typeof state.activeSetupSubTab): string {
  // Names without the stage prefix count for the other tab. Of three open windows with one
  // prefixed, sec_out shows 1 and main_out 2.
  const open = state.openOutputs.filter((name) => isForStage(name) === (tab === 'sec_out'))
  return open.length > 0 ? ` · ⧉ ${open.length}` : ''
}

function setRestoring(isOn: boolean): void {
  // The state is written first: save is given just the name of the field, and listeners to the
  // topic draw from the state.
  state.persistOutputsOnStartup = isOn
  save('persistOutputsOnStartup')
  raise('outputs')
}

/** What holds for all outputs. */
export const outputsTools = () => html`
  ${check({
    id: 'persistFullscreenOutputsChk',
    text: '💾 Restaurar{ ventanas/pantallas activas} al iniciar',
    title: 'Restaurar ventanas/pantallas activas al iniciar',
    isOn: state.persistOutputsOnStartup,
    set: setRestoring,
  })}
  <button
    class="btn btn-danger"
    id="emergencyCloseOutputsBtn"
    title="Cierra inmediatamente todas las ventanas de salida abiertas si alguna te tapó la pantalla (Atajo global: Ctrl+Alt+Esc o Alt+Shift+Esc)"
    @click=${closeAllActiveOutputsNow}
  >
    ${label('🛑 Cerrar Salidas')}
  </button>
`
