import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { setMasterOverlays } from '#live/overlays'
import { switcher } from '#live/switcher'
import type { TransitionType } from '#model/shown-state'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showView } from '#state/views'
import { element } from '#ui/element'
import { keepDrawn } from '#ui/keep-drawn'
import { pressOnce } from '#ui/press-once'
import { mainViews, studioViews, type ViewEntry } from './views'

const transitions: readonly [TransitionType, string][] = [
  ['fade', 'Fade'],
  ['cut', 'Cut'],
  ['push', 'Push'],
  ['swipe', 'Swipe'],
]

let isStudioOpen = false

function openStudio(isOpen: boolean): void {
  if (isStudioOpen === isOpen) return
  isStudioOpen = isOpen
  raise('view')
}

function choose(entry: ViewEntry): void {
  isStudioOpen = false
  showView(entry.view)
}

const tab = (entry: ViewEntry) => html`
  <button
    class=${classMap({ tab: true, 'nav-tab': true, active: state.activeView === entry.view })}
    data-view=${entry.view}
    aria-current=${state.activeView === entry.view ? 'page' : 'false'}
    @click=${() => choose(entry)}
  >
    ${entry.label}
  </button>
`

function leaveStudio({ key }: KeyboardEvent): void {
  if (key !== 'Escape' || !isStudioOpen) return
  openStudio(false)
  element('studioDropdownBtn').focus()
}

const studio = () => html`
  <div class="studio-menu" id="studioMenuWrap" @keydown=${leaveStudio}>
    <button
      class=${classMap({ tab: true, 'nav-tab': true, 'has-active-child': studioViews.some(({ view }) => view === state.activeView) })}
      id="studioDropdownBtn"
      aria-expanded=${isStudioOpen}
      @click=${() => openStudio(!isStudioOpen)}
    >
      Estudio ▾
    </button>
    <div class=${classMap({ 'studio-panel': true, open: isStudioOpen })} id="studioDropdownPanel">${studioViews.map(tab)}</div>
  </div>
`

const transitionControls = () => html`
  <label class="switcher" title="Transición de Take, Overlays, Logo y Negro">
    <select
      class="field field-xs"
      id="transitionTypeSelect"
      aria-label="Transición"
      @change=${(event: Event) => {
        switcher.type = (event.target as HTMLSelectElement).value as TransitionType
      }}
    >
      ${transitions.map(([type, label]) => html`<option value=${type}>${label}</option>`)}
    </select>
    <input
      class="field field-xs"
      id="crossfadeInput"
      type="number"
      min="0"
      max="5000"
      step="50"
      value="800"
      aria-label="Duración de la transición en milisegundos"
      @input=${(event: Event) => {
        switcher.milliseconds = (event.target as HTMLInputElement).value
      }}
    />
    ms
  </label>
`

const toggleOverlays = pressOnce(() => setMasterOverlays(!state.masterOverlaysEnabled))

const overlaySwitch = () => html`
  <button
    class=${classMap({
      btn: true,
      'btn-xs': true,
      active: state.masterOverlaysEnabled,
      muted: !state.masterOverlaysEnabled,
    })}
    id="masterOverlayToggleBtn"
    title="Habilitar o mutear Overlays (Logo y Negro pisan Overlays)"
    aria-pressed=${state.masterOverlaysEnabled}
    @click=${toggleOverlays}
  >
    💬 Overlays: ${state.masterOverlaysEnabled ? 'ON' : 'OFF'}
  </button>
`

const topBar = (): TemplateResult => html`
  <strong class="brand">Zolva <span>VJ Studio</span></strong>
  <nav class="nav-tabs" aria-label="Vistas">${mainViews.map(tab)}${studio()}</nav>
  <div class="top-tools">${transitionControls()}${overlaySwitch()}</div>
`

export function mountTopBar(root: HTMLElement): void {
  keepDrawn(root, ['view', 'overlays'], topBar)
  document.addEventListener('click', ({ target }) => {
    if (!(target as Element).closest('#studioMenuWrap')) openStudio(false)
  })
}
