/*
 * Draws the status bar: the load of the machine, the output size, the scene on air and any trouble
 * with storage. A new load is kept in this module and announced by `status`, one of the topics
 * that redraw the bar.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { sceneTitle } from '#console/home/monitors'
import { keepDrawn } from '#console/keep-drawn'
import type { Load } from '#core/live/machine-load'
import { raise } from '#core/state/hub'
import { state } from '#core/state/state'
import { store } from '#core/state/store'

/**
 * Undefined until the first report; the bar then leaves the figures out and shows no high load.
 */
let load: Load | undefined

export function showLoad(newest: Load): void {
  load = newest
  raise('status')
}

/**
 * Without a memory figure the last field reads "GPU": 512 gives "512 MB", 0 gives "GPU".
 */
const figures = ({ fps, cpu, gpu, ram }: Load) => html`
  <span id="resMonFps"><b>${fps}</b> FPS</span>
  <span id="resMonCpu">CPU <b>${cpu}%</b></span>
  <span id="resMonGpu">GPU <b>${gpu}%</b></span>
  <span id="resMonRam">RAM <b>${ram ? `${ram} MB` : 'GPU'}</b></span>
`

const statusBar = () => html`
  <div class=${classMap({ 'resource-monitor': true, 'high-load': load?.isHigh ?? false })} id="resourceMonitorBar">
    <i class="status-dot"></i>
    ${load ? figures(load) : ''}
    <span id="resMonLiveHint">
      ${state.masterWidth}×${state.masterHeight} · En Vivo: ${sceneTitle(state.programScene)}
    </span>
  </div>
  ${store.trouble ? html`<strong class="storage-trouble" role="alert">⚠ ${store.trouble}</strong>` : ''}
`

/**
 * Whatever `statusBar` reads must raise one of these topics when it changes, or the old text
 * stays.
 */
export const mountStatusBar = (root: HTMLElement): void =>
  keepDrawn(root, ['status', 'storage', 'onAir', 'setup'], statusBar)
