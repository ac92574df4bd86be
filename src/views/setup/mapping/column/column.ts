import { html } from 'lit-html'
import { state } from '#state/state'
import { emptyState } from '#ui/lists/empty-state'
import { busManager } from './bus-manager'
import { calibration } from './calibration'
import { masterOutputs } from './master-output'
import { masterPicture } from './master-picture'
import { screensHead } from './new-screen'
import { screenRow } from './screen-row'

/** All screens with what can be set of them; the rest of the column never moves. */
export const column = () => html`
  ${screensHead()}
  <div class="screens-list" id="screensListContainer">
    ${
      state.screens.length > 0
        ? state.screens.map(screenRow)
        : emptyState('Sin pantallas: cada salida muestra el cuadro completo. "+ Añadir" crea la primera.')
    }
  </div>
  <div class="master-outputs">${masterOutputs()}</div>
  <div class="setup-folds">${masterPicture()} ${busManager()} ${calibration()}</div>
`
