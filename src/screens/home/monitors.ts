/*
 * Describes the monitors of the home screen and hands them to monitorGroup together with the grid
 * modes to choose from. Each description names its canvas, the modes it belongs to, and functions
 * for caption, size and picture. Those functions read the shared state when they are called, so a
 * new program or preview scene needs no new description.
 */
import { html } from 'lit-html'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderWorshipPreviewComposite } from '#program/worship-preview'
import { renderSceneToContext } from '#scene/render-scene'
import { state } from '#state/state'
import { monitorSize } from '#ui/monitor-size'
import { type Monitor, monitorGroup } from '#ui/monitors'
import { sceneTitle } from '#ui/scene-title'
import { isPreviewNew } from '#ui/take-button'

const size = () => monitorSize(768, 240)

const caption = (title: string, id: string, text: string) =>
  html`<b>${title}</b><span id=${id} title=${text}>${text}</span>`

/**
 * The modes of a monitor decide where it appears: mode 2 leaves program and preview, mode 1 the
 * program alone, and mode 0 stands in no list, so none remains.
 */
const monitors: readonly Monitor[] = [
  {
    canvas: 'programPgmCanvas',
    modes: [4, 2, 1],
    state: () => 'on-air',
    caption: () => caption('● VIVO (PROGRAM AL AIRE)', 'pgmSceneName', `En Vivo: ${sceneTitle(state.programScene)}`),
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time),
  },
  {
    canvas: 'homeStreamLiveCanvas',
    modes: [4],
    caption: () => html`<b>📡 STREAM</b>`,
    size,
    // Painted by the same function and from the same state as the program monitor; only the tag
    // differs.
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' }),
  },
  {
    canvas: 'previewPvwCanvas',
    modes: [4, 2],
    // An empty string means no special look, while 'prepared' tells that the preview holds
    // something new to take.
    state: () => (isPreviewNew() ? 'prepared' : ''),
    caption: () => caption('PREVIO (PREPARADO)', 'pvwSceneName', `Preparado: ${sceneTitle(state.previewScene)}`),
    size,
    paint(ctx, w, h, time) {
      // Both tests are needed. A worship item can still be in the state after the user has gone to
      // another context, and then the prepared scene has to be seen again.
      if (state.previewWorshipItem && state.homeRightCtxMode === 'worship') {
        renderWorshipPreviewComposite(ctx, w, h, state, time, state)
      } else {
        renderSceneToContext(ctx, w, h, state.previewScene, time)
      }
    },
  },
]

/**
 * The usual mode has to be one of the modes offered here; 2 pairs the program with the preview.
 */
export const homeMonitors = monitorGroup({
  id: 'homeDualMonitorsContainer',
  view: 'home',
  attribute: 'data-home-mongrid',
  modes: [
    [4, '⊞ 4', 'Grilla de 4 Monitores (Principal, Stream, Previo y Escenario)'],
    [2, '⊟ 2', '2 Monitores: VIVO Principal arriba y PREVIO abajo'],
    [1, '▣ Solo VIVO', 'Dejar solo el Monitor VIVO (Program) para ganar espacio abajo'],
    [0, '👁 Off', 'Ocultar monitores superiores para maximizar el panel inferior'],
  ],
  key: 'zolvavj_home_mongrid_v57',
  usualMode: 2,
  monitors,
  topics: ['preview', 'onAir'],
})

export const setHomeMonitorGridMode = homeMonitors.setMode
