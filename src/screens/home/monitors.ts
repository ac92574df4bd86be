import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addPainter, type Painter } from '#live/frame-loop'
import type { ScenePreset } from '#model/scene'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderWorshipPreviewComposite } from '#program/worship-preview'
import { renderSceneToContext } from '#scene/render-scene'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { keepDrawn } from '#ui/keep-drawn'

export type MonitorGrid = 0 | 1 | 2 | 4

const GRID_KEY = 'zolvavj_home_mongrid_v57'
const MONITOR_WIDTH = 768

const grids: readonly [MonitorGrid, string][] = [
  [4, '⊞ 4'],
  [2, '⊟ 2'],
  [1, '▣ Solo VIVO'],
  [0, '👁 Off'],
]

const asGrid = (value: number): MonitorGrid | undefined => grids.find(([grid]) => grid === value)?.[0]

let grid: MonitorGrid = 2

/** How many monitors the media view shows; anything but 0, 1, 2 and 4 shows two. */
export function setHomeMonitorGridMode(count = 2): void {
  grid = asGrid(count) ?? 2
  store.write({ [GRID_KEY]: String(grid) })
  raise('view')
}

/** Every monitor has the shape of the master picture. */
export const monitorSize = (width: number, lowest: number): [number, number] => [
  width,
  Math.max(lowest, Math.round((width * state.masterHeight) / Math.max(1, state.masterWidth))),
]

export const updateMonitorAspectRatioCSS = (): void =>
  document.documentElement.style.setProperty('--main-ar', `${state.masterWidth} / ${state.masterHeight}`)

export const sceneTitle = ({ variantName, name }: ScenePreset): string => variantName || name

const caption = (id: string, text: string) => html`<span id=${id} title=${text}>${text}</span>`

const monitor = (canvas: string, kind: 'program' | 'preview' | 'stream', title: string, scene?: unknown) => html`
  <figure class="monitor ${kind}">
    <figcaption class="one-line"><b>${title}</b>${scene}</figcaption>
    <canvas id=${canvas}></canvas>
  </figure>
`

const monitors = () => html`
  <div class="monitor-grid-bar" role="group" aria-label="Monitores">
    ${grids.map(
      ([count, label]) => html`
        <button
          class=${classMap({ pill: true, active: count === grid })}
          data-home-mongrid=${count}
          aria-pressed=${count === grid}
          @click=${() => setHomeMonitorGridMode(count)}
        >
          ${label}
        </button>
      `,
    )}
  </div>
  <div class=${classMap({ monitors: true, 'quad-grid-mode': grid === 4 })} id="homeDualMonitorsContainer" ?hidden=${grid === 0}>
    ${monitor(
      'programPgmCanvas',
      'program',
      '● VIVO (PROGRAM AL AIRE)',
      caption('pgmSceneName', `En Vivo: ${sceneTitle(state.programScene)}`),
    )}
    ${grid === 4 ? monitor('homeStreamLiveCanvas', 'stream', '📡 STREAM') : ''}
    ${
      grid >= 2
        ? monitor(
            'previewPvwCanvas',
            'preview',
            'PREVIO (PREPARADO)',
            caption('pvwSceneName', `Preparado: ${sceneTitle(state.previewScene)}`),
          )
        : ''
    }
  </div>
`

const size = () => monitorSize(MONITOR_WIDTH, 240)

const painters: Painter[] = [
  {
    view: 'home',
    canvas: 'previewPvwCanvas',
    size,
    paint(ctx, w, h, time) {
      if (state.previewWorshipItem && state.homeRightCtxMode === 'worship') {
        renderWorshipPreviewComposite(ctx, w, h, state, time, state)
      } else {
        renderSceneToContext(ctx, w, h, state.previewScene, time)
      }
    },
  },
  {
    view: 'home',
    canvas: 'programPgmCanvas',
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time),
  },
  {
    view: 'home',
    canvas: 'homeStreamLiveCanvas',
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' }),
  },
]

export function mountMonitors(root: HTMLElement): void {
  grid = asGrid(Number(store.text(GRID_KEY) || 2)) ?? 2
  addPainter(...painters)
  on('setup', updateMonitorAspectRatioCSS)
  keepDrawn(root, ['view', 'preview', 'onAir'], monitors)
}
