import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addFrameJob, addPainter, type Painter } from '#live/frames/frame-loop'
import { raise, type Topic } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { type Alternative, choice } from '#ui/controls/choice'
import { keepDrawn } from './keep-drawn'

/** How many monitors stand in the stage column. */
export type MonitorMode = 0 | 1 | 2 | 4

export interface Monitor extends Omit<Painter, 'view'> {
  modes: readonly MonitorMode[]
  /** What it shows: a title and a name, or a select. */
  caption: () => unknown
  state?: () => 'on-air' | 'prepared' | ''
  /** Controls over the foot of the picture, drawn anew with every frame. */
  hud?: () => unknown
}

export interface Monitors {
  id: string
  view: Painter['view']
  attribute: `data-${string}`
  modes: readonly Alternative<MonitorMode>[]
  /** Where the mode is kept. */
  key: string
  usualMode: MonitorMode
  /** From above, the program first. */
  monitors: readonly Monitor[]
  /** What raises new captions. */
  topics: readonly Topic[]
  /** What stands at the right of the modes. */
  tools?: () => unknown
}

/** The monitors of a view, and the row that tells how many there are. */
export function monitorGroup({ id, view, attribute, modes, key, usualMode, monitors, topics, tools }: Monitors) {
  const asMode = (value: number) => modes.find(([mode]) => mode === value)?.[0] ?? usualMode
  let mode = asMode(Number(store.text(key) || usualMode))

  /** Any other number counts as the usual one. */
  function setMode(count: number = usualMode): void {
    mode = asMode(count)
    store.write({ [key]: String(mode) })
    raise('view')
  }

  const monitor = ({ canvas, caption, state: stateOf, hud }: Monitor) => html`
    <figure class="monitor ${stateOf?.() ?? ''}">
      <figcaption class="one-line">${caption()}</figcaption>
      <canvas id=${canvas}></canvas>
      ${hud ? html`<div class="hud" id="${canvas}Hud"></div>` : ''}
    </figure>
  `
  const group = () => html`
    <div class="monitor-modes">
      ${choice({ name: 'Monitores', attribute, alternatives: modes, chosen: mode, choose: setMode })} ${tools?.()}
    </div>
    <div class=${classMap({ monitors: true, 'quad-grid-mode': mode === 4 })} id=${id} style="--rows:${mode === 1 ? 1 : 2}" ?hidden=${mode === 0}>
      ${monitors.filter((each) => each.modes.includes(mode)).map(monitor)}
    </div>
  `

  const drawHud = ({ canvas, hud }: Monitor) => {
    const root = view === state.activeView && document.getElementById(`${canvas}Hud`)
    if (root) render(hud?.(), root)
  }

  return {
    setMode,
    mount(root: HTMLElement): void {
      addPainter(...monitors.map((painter) => ({ ...painter, view })))
      for (const monitor of monitors) if (monitor.hud) addFrameJob(() => drawHud(monitor))
      keepDrawn(root, ['view', ...topics], group)
    },
  }
}
