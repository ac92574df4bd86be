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
  /** With how many it is shown. */
  modes?: readonly MonitorMode[]
  /** What it shows: a title and a name, or a select. */
  caption: () => unknown
  state?: () => 'on-air' | 'prepared' | ''
  /** Controls over the foot of the picture, drawn anew with every frame. */
  hud?: () => unknown
}

interface FixedMonitors {
  id: string
  view: Painter['view']
  /** From above, the program first. */
  monitors: readonly Monitor[]
  /** What raises new captions. */
  topics: readonly Topic[]
}

interface Monitors extends FixedMonitors {
  attribute: `data-${string}`
  modes: readonly Alternative<MonitorMode>[]
  /** Where the mode is kept. */
  key: string
  usualMode: MonitorMode
  /** What stands at the right of the modes. */
  tools?: () => unknown
}

const monitorPicture = ({ canvas, caption, state: stateOf, hud }: Monitor) => html`
  <figure class="monitor ${stateOf?.() ?? ''}">
    <figcaption class="one-line">${caption()}</figcaption>
    <canvas id=${canvas}></canvas>
    ${hud ? html`<div class="hud" id="${canvas}Hud"></div>` : ''}
  </figure>
`

function keepPainted({ view, monitors }: FixedMonitors): void {
  addPainter(...monitors.map((painter) => ({ ...painter, view })))
  for (const { canvas, hud } of monitors) {
    if (!hud) continue
    addFrameJob(() => {
      const root = view === state.activeView && document.getElementById(`${canvas}Hud`)
      if (root) render(hud(), root)
    })
  }
}

/** Always the same monitors. */
const fixed = (look: string) => (group: FixedMonitors) => ({
  mount(root: HTMLElement): void {
    keepPainted(group)
    const { id, monitors, topics } = group
    keepDrawn(
      root,
      ['view', ...topics],
      () => html`<div class="monitors ${look}" id=${id}>${monitors.map(monitorPicture)}</div>`,
    )
  },
})

/** Small ones side by side. */
export const monitorPair = fixed('quad-grid-mode')

/** One below the other; the style sheet tells how many rows there are. */
export const monitorColumn = fixed('')

/** The monitors of a view, and the row that tells how many there are. */
export function monitorGroup(group: Monitors) {
  const { id, attribute, modes, key, usualMode, monitors, topics, tools } = group
  const asMode = (value: number) => modes.find(([mode]) => mode === value)?.[0] ?? usualMode
  let mode = asMode(Number(store.text(key) || usualMode))

  /** Any other number counts as the usual one. */
  function setMode(count: number = usualMode): void {
    mode = asMode(count)
    store.write({ [key]: String(mode) })
    raise('view')
  }

  const template = () => html`
    <div class="monitor-modes">
      ${choice({ name: 'Monitores', attribute, alternatives: modes, chosen: mode, choose: setMode })} ${tools?.()}
    </div>
    <div class=${classMap({ monitors: true, 'quad-grid-mode': mode === 4 })} id=${id} style="--rows:${mode === 1 ? 1 : 2}" ?hidden=${mode === 0}>
      ${monitors.filter((each) => each.modes?.includes(mode)).map(monitorPicture)}
    </div>
  `

  return {
    setMode,
    mount(root: HTMLElement): void {
      keepPainted(group)
      keepDrawn(root, ['view', ...topics], template)
    },
  }
}
