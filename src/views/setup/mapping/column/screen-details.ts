/*
 * Puts together the panel that opens below the chosen screen. state.setupViewMode decides its
 * contents: the slice and the scaler in the output view, the stand in the hall otherwise. It also
 * decides which of the two locks the lock button shows and switches. Bus, links, blend and layers
 * appear in both views, and so does the delete button, which hangs on lockOutput even while the
 * stage view is on show.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { deleteScreen, editScreen } from '#live/screens/edit-screens'
import type { OutputScreen } from '#model/screens/output-records'
import { isLocked, lockOf } from '#model/screens/places'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { copyLinkButton, ndiButton } from '#ui/frame/output-link'
import { blendFold } from './blend-fold'
import { busSelect } from './bus-select'
import { layersFold, scalerFold } from './picture-folds'
import { sliceFields, stageFields } from './place-fields'

/**
 * Keyed by the values of state.setupViewMode, which lockButton uses to look up its texts, so a
 * further view mode needs an entry here.
 */
const locks = {
  output: {
    on: '🔒 {Output Bloq.}',
    off: '🔓 {Lock Output}',
    title: 'Bloquea mover/editar esta pantalla SOLO en el Mapa de Recorte Output',
  },
  stage: {
    on: '🔒 {Previo Bloq.}',
    off: '🔓 {Lock Previo}',
    title: 'Bloquea mover/editar esta pantalla SOLO en la Vista Previa de Escenario',
  },
}

/**
 * lockOf names the field to write for the present view, and the click stores the opposite of what
 * isLocked gave when the button was drawn. A button drawn as locked therefore stores false. The
 * other view's lock is not part of the change.
 */
function lockButton(screen: OutputScreen) {
  const { on, off, title } = locks[state.setupViewMode]
  const locked = isLocked(screen, state.setupViewMode)
  return html`
    <button
      class=${classMap({ btn: true, small: true, quiet: !locked, active: locked })}
      title=${title}
      aria-pressed=${locked}
      @click=${() => editScreen(screen.id, { [lockOf(state.setupViewMode)]: !locked })}
    >
      ${label(locked ? on : off)}
    </button>
  `
}

/** All that can be set of a screen in the view on show. */
export const screenDetails = (screen: OutputScreen) => html`
  <div class="screen-details">
    <div class="four-fields">${state.setupViewMode === 'output' ? sliceFields(screen) : stageFields(screen)}</div>
    <div class="screen-tools">
      ${busSelect(screen)} ${copyLinkButton(`screen/${screen.id}`, true)} ${ndiButton(`screen/${screen.id}`, true)}
      ${lockButton(screen)}
      <button
        class="btn quiet square small"
        title=${screen.lockOutput ? 'Desbloqueá Output para borrar' : 'Eliminar pantalla'}
        aria-label="Eliminar pantalla"
        ?disabled=${screen.lockOutput}
        @click=${() => deleteScreen(screen.id)}
      >
        ✕
      </button>
    </div>
    ${blendFold(screen)}
    <div class="rare-folds">
      ${state.setupViewMode === 'output' ? scalerFold(screen) : nothing} ${layersFold(screen)}
    </div>
  </div>
`
