/*
 * Describes the monitors above the worship view and hands them to monitorGroup, which gets the
 * display modes, the topics and the key along with them. Each entry names its canvas, the modes it
 * belongs to, its caption and how to paint it. Nothing is copied here: captions, marks and
 * pictures read state when they are called. The last two monitors take their source from a slot in
 * state, which the select in their caption writes.
 */
import { html } from 'lit-html'
import { isWorshipPrepared, preparedPicture } from '#live/worship/take-prepared'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderNoticePreviewComposite } from '#program/notice-preview'
import { renderWorshipPreviewComposite } from '#program/worship-preview'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { cropToggle } from '#ui/controls/crop-toggle'
import { programCaption } from '#ui/frame/monitor-caption'
import { monitorSize } from '#ui/frame/monitor-size'
import { type Monitor, monitorGroup } from '#ui/frame/monitors'
import { paintDisplay, sourceSelect, sourceThere } from '#ui/frame/stage-monitor'
import { smallAudioHud } from '#ui/huds/audio-hud'
import { smallVideoHud } from '#ui/huds/video-hud'

/**
 * A function, so that the size is worked out anew whenever it is asked for.
 */
const size = () => monitorSize(768, 240)

/**
 * Shared by the preview monitor and by the slots that show 'preview_selected', so both paint the
 * same picture.
 */
const paintPreview: Monitor['paint'] = (ctx, w, h, time) =>
  void renderWorshipPreviewComposite(ctx, w, h, state, time, preparedPicture())

const previews = [
  ['preview_selected', '🟢 Previo Canción / Cita'],
  ['preview_notice', '🟢 Previo Aviso (F3)'],
] as const

/** One of the two monitors whose source is chosen in their caption. */
const quadMonitor = (place: 3 | 4, slot: 'worshipQuadSlot3' | 'worshipQuadSlot4'): Monitor => ({
  canvas: `worshipQuadCanvas${place}`,
  modes: [4],
  // The slot is resolved through sourceThere just as in paint, so the mark fits the picture. It
  // needs both: the song preview as source, and something prepared.
  state: () => (sourceThere(state[slot], previews) === 'preview_selected' && isWorshipPrepared() ? 'prepared' : ''),
  caption: () =>
    sourceSelect({
      id: `worshipQuadSel${place}`,
      title: `Qué se ve en el monitor ${place}`,
      others: previews,
      chosen: state[slot],
      choose(source) {
        // State is written before the topic is raised, since whoever listens reads the slot from
        // there.
        state[slot] = source
        raise('stage')
      },
    }),
  size,
  paint(ctx, w, h, time) {
    // The two previews are painted here; any other source is taken for a display and goes to
    // paintDisplay.
    const source = sourceThere(state[slot], previews)
    if (source === 'preview_selected') paintPreview(ctx, w, h, time)
    else if (source === 'preview_notice') {
      renderNoticePreviewComposite(ctx, w, h, state, time, state.alertsPreviewSelectedTarget)
    } else paintDisplay(ctx, w, h, time, source)
  },
})

/**
 * By mode: 4 shows the programme, the stream and both chosen monitors; 2 shows the programme over
 * the preview; 1 only the programme; 0 none of them.
 */
const monitors: readonly Monitor[] = [
  {
    canvas: 'worshipLiveCanvas',
    modes: [4, 2, 1],
    state: () => 'on-air',
    caption: () => programCaption('● 1. {SALIDA PRINCIPAL (}VIVO{)}'),
    size,
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'LED' }),
    hud: () => [smallAudioHud(), smallVideoHud()],
  },
  {
    canvas: 'worshipStreamCanvas',
    modes: [4],
    caption: () => html`<b>📡 2. STREAM</b>`,
    size,
    // The same painter as for the main output; only the tag tells which output is meant.
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' }),
  },
  {
    canvas: 'worshipPreviewLiveCanvas',
    modes: [2],
    state: () => (isWorshipPrepared() ? 'prepared' : ''),
    // With nothing prepared the title is undefined, which lit-html renders as empty.
    caption: () => html`<b>👁 PREVIO</b><span>${state.previewWorshipItem?.title}</span>`,
    size,
    paint: paintPreview,
  },
  quadMonitor(3, 'worshipQuadSlot3'),
  quadMonitor(4, 'worshipQuadSlot4'),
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
  topics: ['worship', 'preview', 'onAir', 'logo', 'setup', 'decks', 'playlist', 'stage'],
  tools: () => cropToggle('worshipTogglePreviewCropBtn'),
})
