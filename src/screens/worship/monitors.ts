/*
 * Describes the worship view's monitors and joins them into one group with a choice of layouts.
 * The live and stream pictures come from the same drawing function and differ by their tag, while
 * the preview has its own. Each painter is handed the shared state when it is called, so it draws
 * what holds at that moment.
 */
import { html } from 'lit-html'
import { isWorshipPrepared } from '#live/worship/take-prepared'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderWorshipPreviewComposite } from '#program/worship-preview'
import { state } from '#state/state'
import { cropToggle } from '#ui/crop-toggle'
import { smallVideoHud } from '#ui/huds/video-hud'
import { monitorSize } from '#ui/monitor-size'
import { type Monitor, monitorGroup } from '#ui/monitors'

const size = () => monitorSize(768, 240)

/**
 * `modes` lists the layouts in which a monitor appears: 4 has all three, 2 the live one and the
 * preview, 1 the live one alone, and 0 is in no list, so nothing shows.
 */
const monitors: readonly Monitor[] = [
  {
    canvas: 'worshipLiveCanvas',
    modes: [4, 2, 1],
    state: () => 'on-air',
    caption: () => html`<b>● 1. SALIDA PRINCIPAL (VIVO)</b>`,
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'LED' }),
    hud: smallVideoHud,
  },
  {
    canvas: 'worshipStreamCanvas',
    modes: [4],
    caption: () => html`<b>📡 2. STREAM</b>`,
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' }),
  },
  {
    canvas: 'worshipPreviewLiveCanvas',
    modes: [4, 2],
    state: () => (isWorshipPrepared() ? 'prepared' : ''),
    // With nothing in preview the title is undefined, which lit renders as an empty span.
    caption: () => html`<b>👁 PREVIO</b><span>${state.previewWorshipItem?.title}</span>`,
    size,
    paint: (ctx, w, h, time) => renderWorshipPreviewComposite(ctx, w, h, state, time, state),
  },
]

export const worshipMonitors = monitorGroup({
  id: 'worshipMonitorsGridWrap',
  view: 'worship',
  attribute: 'data-worship-mongrid',
  modes: [
    [4, '⊞ 4', 'Ver 4 monitores en simultáneo'],
    [2, '⊟ 2', 'Ver 2 monitores grandes: VIVO arriba y PREVIO abajo'],
    [1, '▣ Solo VIVO', 'Dejar solo el monitor VIVO para agrandar el panel de abajo'],
    [0, '👁 Off', 'Apagar/ocultar monitores para usar el 100% del alto en el módulo inferior'],
  ],
  key: 'zolvavj_worship_mongrid_v59',
  usualMode: 4,
  monitors,
  topics: ['worship', 'preview', 'onAir'],
  tools: () => cropToggle('worshipTogglePreviewCropBtn'),
})
