/*
 * Draws the toolbar above the canvas from the current state: the view, the common lock, snapping,
 * grid, guides and zoom. The lock button works on the chosen view only, so its text and effect
 * change with the view switch beside it.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { setScreens } from '#live/screens/edit-screens'
import { isLocked, lockOf, type SetupView } from '#model/screens/places'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { choice } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { clearGuides } from './guides'
import { setSetupCanvasZoom } from './zoom'

const lockTexts = {
  output: { on: '🔒 Output Bloqueado', off: '🔓 Lock Output' },
  stage: { on: '🔒 Previo Bloqueado', off: '🔓 Lock Escenario' },
}

/**
 * `every` is true for an empty list, so without the test of the length a setup with no screens
 * would show as locked.
 */
const isAllLocked = (view: SetupView) => state.screens.length > 0 && state.screens.every((each) => isLocked(each, view))

function toggleAllLocks(): void {
  const view = state.setupViewMode
  // A mixed state locks first: with two of three screens locked, a press locks all three, and the
  // next one unlocks them. Only the lock field of the current view is written; the other view
  // keeps its own.
  const locked = !isAllLocked(view)
  setScreens(state.screens.map((screen) => ({ ...screen, [lockOf(view)]: locked })))
}

const helper = (id: string, text: string, field: 'setupSnapEnabled' | 'setupGridEnabled') =>
  check({
    id,
    text,
    isOn: state[field],
    // The drag reads the snap setting on each move and the painter reads the grid setting on each
    // frame, so both find the new value without being told.
    set: (isOn) => {
      state[field] = isOn
    },
  })

/**
 * The zoom is passed as a function, so that it is reckoned from the state at the click. The limits
 * are applied by the setter: from 0.4, a step out asks for 0.2 and gets 0.35.
 */
const zoomButton = (id: string, text: string, title: string, zoom: () => number) => html`
  <button class="btn quiet square small" id=${id} title=${title} @click=${() => setSetupCanvasZoom(zoom())}>${text}</button>
`

/** What the canvas edits, and how it helps. */
export function canvasTools() {
  const view = state.setupViewMode
  const locked = isAllLocked(view)
  return html`
    ${choice({
      name: 'Vista del lienzo',
      attribute: 'data-setup-mode',
      alternatives: [
        ['output', '✂ 1. Mapa Recorte{ Output}'],
        ['stage', '🏛 2. Vista Escenario'],
      ] as const,
      chosen: view,
      choose(chosen: SetupView) {
        state.setupViewMode = chosen
        raise('setup')
      },
    })}
    <button
      class=${classMap({ btn: true, small: true, quiet: !locked, active: locked })}
      id="lockAllCurrentModeBtn"
      aria-pressed=${locked}
      @click=${toggleAllLocks}
    >
      ${label(lockTexts[view][locked ? 'on' : 'off'])}
    </button>
    <span class="push"></span>
    ${helper('setupSnapChk', '🧲 Snap{ Bordes & Guías}', 'setupSnapEnabled')}
    ${helper('setupGridChk', '⌗ Grilla', 'setupGridEnabled')}
    <button class="btn quiet small" id="clearGuidesBtn" title="Limpiar Guías" @click=${clearGuides}>
      ${label('📏 Limpiar{ Guías}')}
    </button>
    ${zoomButton('setupZoomOutBtn', '−', 'Alejar', () => state.setupZoom - 0.2)}
    <span id="setupZoomLabel">${Math.round(state.setupZoom * 100)}%</span>
    ${zoomButton('setupZoomInBtn', '+', 'Acercar', () => state.setupZoom + 0.2)}
    ${zoomButton('setupZoomResetBtn', '1:1', 'Volver al 100%', () => 1)}
  `
}
