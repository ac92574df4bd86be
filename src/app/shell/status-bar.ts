/*
 * Draws the line at the foot of the page: machine load, a hint or the state of the programme, and
 * warnings about the test card and storage. The load and the hint flag are plain variables of this
 * module, so a change to them is seen only when one of the events given to keepDrawn redraws the
 * bar. New load figures arrive through showLoad, which raises such an event itself.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { Load } from '#live/frames/machine-load'
import { hallTitle } from '#live/switcher/program-title'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import { store } from '#state/store'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { statusText } from '#ui/frame/status-text'
import { drivePill } from './drive/drive-pill'

/**
 * Undefined until the first measurement; until then the figures are left out and nothing counts as
 * high load.
 */
let load: Load | undefined

export function showLoad(newest: Load): void {
  load = newest
  raise('status')
}

const HINT_KEY = 'zolvavj_popup_perm_notice_v58'

/** A browser without the host may keep the outputs from opening. Said once, until the first take. */
let isHinting = !window.morvaneDesktop && store.text(HINT_KEY) !== '1'

const hint = html`
  <b class="hint">
    💡 Permisos del Navegador: Habilitá "Ventanas emergentes" para abrir Salidas Secundarias (las cámaras solo pedirán
    permiso al entrar en 📹 Vivo/Cam).
  </b>
`

/**
 * A ram of 0 counts as not known: 512 gives "512 MB", 0 gives "GPU".
 */
const figures = ({ fps, cpu, gpu, ram }: Load) => html`
  <span id="resMonFps"><b>${fps}</b> FPS</span>
  <span id="resMonCpu">CPU <b>${cpu}%</b></span>
  <span id="resMonGpu">GPU <b>${gpu}%</b></span>
  <span id="resMonRam">RAM <b>${ram ? `${ram} MB` : 'GPU'}</b></span>
`

/** Left on after the set-up it hides all from the hall, while the monitors go on with the program. */
const testCardHint = () =>
  state.showTestCard || state.screens.some(({ showTestCard }) => showTestCard)
    ? '📺 La sala ve la carta de prueba: apagala en Estudio · Setup (Test: ON)'
    : ''

/**
 * One text at a time stands in the middle: statusHint() goes first, then the permission hint, and
 * only without both the size and title, such as "1920×1080 · …".
 */
const statusBar = () => html`
  <div class=${classMap({ 'resource-monitor': true, 'high-load': load?.isHigh ?? false })} id="resourceMonitorBar">
    ${drivePill()}
    <i class="status-dot"></i>
    ${load ? figures(load) : ''}
    <span id="resMonLiveHint">
      ${statusHint() || (isHinting ? hint : `${state.masterWidth}×${state.masterHeight} · ${hallTitle()}`)}
    </span>
  </div>
  ${statusText(testCardHint(), true)}
  ${statusText(store.trouble && `⚠ ${store.trouble}`, true)}
`

export function mountStatusBar(root: HTMLElement): void {
  // Stored at once, so the next start no longer hints, while isHinting keeps the text up in this
  // session.
  if (isHinting) store.write({ [HINT_KEY]: '1' })
  on('onAir', () => {
    isHinting = false
  })
  // 'onAir' has to stay in this list, or the hint would remain in sight after the first take until
  // something else redraws.
  keepDrawn(root, ['status', 'storage', 'onAir', 'logo', 'playlist', 'decks', 'setup', 'drive'], statusBar)
}
