/*
 * Shows the stream as it is being designed, with tools above a canvas of 1280 by 720. The tools
 * and the frame are kept drawn from the state, while the canvas is painted by the frame loop under
 * its id. A press on the canvas picks the small window or the logo and writes its new place into
 * the stream settings, from which the painter takes it up, so the drag keeps no position of its
 * own.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addPainter } from '#live/frames/frame-loop'
import { openStreamSecondaryOutputWindow, STREAM_WINDOW } from '#live/outputs/open-output'
import { getActiveEditedStreamTheme } from '#live/stream/stream-presets'
import { editStreamSettings, rememberStreamSettings } from '#live/stream/stream-settings'
import { clamp, toOneDecimal } from '#model/basics/arithmetic'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { pipInStudio, renderStreamStudioPreviewCanvas } from '#program/stream-preview'
import { state } from '#state/state'
import { choice } from '#ui/controls/choice'
import { control, controls } from '#ui/controls/rows'
import { element } from '#ui/frame/element'
import { followPress, partsAt } from '#ui/frame/follow-press'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { windowButton } from '#ui/frame/window-button'
import { backdrop, guides } from './rows'
import { ofMonitor } from './writers'

type SampleMode = StreamOutputConfig['studioPreviewSampleMode']

/** A sample comes with the preset that such texts usually have. */
function showSample(studioPreviewSampleMode: SampleMode): void {
  // For a song, verse or text the preset being edited changes to the default of that kind. The
  // small window has no default preset, so `pip` maps to the one already being edited.
  const config = state.streamOutputConfig
  const usual = {
    song: config.defaultSongStreamThemeId,
    verse: config.defaultVerseStreamThemeId,
    text: config.defaultTextStreamThemeId,
    pip: config.activeEditStreamThemeId,
  }
  // Sample and preset are set together, so the monitor doesn't show the new sample with the preset
  // of the former one.
  rememberStreamSettings({ studioPreviewSampleMode, activeEditStreamThemeId: usual[studioPreviewSampleMode] })
}

const tools = () => html`
  <div
    title="Elegí qué muestra ver en el monitor para diseñar (incluso sin reproducir nada o aislando el Program en vivo)"
  >
    ${choice<SampleMode>({
      name: 'Muestra',
      attribute: 'data-st-sample',
      alternatives: [
        ['song', '🎵 {Muestra }Canción'],
        ['verse', '📖 {Muestra }Cita'],
        ['text', '📝 {Muestra }Texto'],
        ['pip', '📊 {Test Card }PiP'],
      ],
      chosen: state.streamOutputConfig.studioPreviewSampleMode,
      choose: showSample,
    })}
  </div>
  ${control(backdrop, state.streamOutputConfig, ofMonitor)} ${controls(guides, state.streamOutputConfig, ofMonitor)}
  ${windowButton({
    id: 'openStreamWindowFromEdBtn',
    name: STREAM_WINDOW,
    text: '⧉ {Ventana }Stream',
    open: openStreamSecondaryOutputWindow,
  })}
`

/** Red while people at home may see each change. */
function picture() {
  // Either way out is enough: the stream window being open, or NDI being enabled for the stream.
  const isOnAir = state.openOutputs.includes(STREAM_WINDOW) || state.ndiEnabledState.stream === true
  return html`
    <figure class=${classMap({ monitor: true, 'on-air': isOnAir })}>
      <canvas
        id="streamStudioCanvas"
        width="1280"
        height="720"
        title="Arrastrá sobre el lienzo para ubicar libremente el Bug o la ventana PiP"
        @pointerdown=${place}
      ></canvas>
    </figure>
  `
}

/** Whether the small window is to be moved from here: it shows, and the press meets it. */
function meetsPip(x: number, y: number): boolean {
  const { studioPreviewSampleMode, presStreamMode } = state.streamOutputConfig
  // The window shows as the chosen sample, or because a live presentation is sent to the stream in
  // `pip` mode.
  const shows = studioPreviewSampleMode === 'pip' || (state.livePresentationState.active && presStreamMode === 'pip')
  // Measured for the same 1280 by 720 as the canvas, whatever size the page gives it. The press
  // comes as parts of the canvas, so 0.5 across is compared as 640.
  const pip = pipInStudio(1280, 720, state)
  const isWithin = (at: number, from: number, size: number) => at >= from && at <= from + size
  return shows && isWithin(x * 1280, pip.x, pip.w) && isWithin(y * 720, pip.y, pip.h)
}

/** What is pressed comes to the pointer, and follows it. */
function place(down: PointerEvent): void {
  // Lets the main button through and leaves the others alone.
  if (down.button !== 0) return
  const canvas = down.currentTarget as HTMLElement
  // Decided once at the press. Otherwise a logo dragged across the small window would let go and
  // move the window instead.
  const isPip = meetsPip(...partsAt(down, canvas))
  const move = (event: PointerEvent) => {
    const [right, low] = partsAt(event, canvas)
    // Parts become percents with one decimal, kept off the edges: 0.5 gives 50, and 0.01 across
    // gives 3. These limits are the same as those of the logo's position sliders.
    const [x, y] = [toOneDecimal(clamp(100 * right, 3, 97)), toOneDecimal(clamp(100 * low, 4, 96))]
    editStreamSettings(isPip ? { presPipX: x, presPipY: y } : { bugX: x, bugY: y })
  }
  // Places it at the press already, so a click without a drag works too.
  move(down)
  followPress(down, { move, end: () => undefined })
}

/** The stream as it is being made; the logo and the small window are placed in it with the mouse. */
export function mountMonitor(root: HTMLElement): void {
  // The frame comes first, because the lines below look up its elements by id.
  render(
    html`
      <div class="toolbar" id="stMonitorTools"></div>
      <div id="stMonitorPicture"></div>
      <p class="remark">
        Clic en una tarjeta del mosaico para editar ese preset a la derecha. Arrastrá en el lienzo para mover el Bug o el
        PiP.
      </p>
    `,
    root,
  )
  keepDrawn(element('stMonitorTools'), ['stream', 'outputs'], tools)
  keepDrawn(element('stMonitorPicture'), 'outputs', picture)
  // The canvas is named by the id that `picture` gives it; the two must stay the same.
  addPainter({
    view: 'editor',
    canvas: 'streamStudioCanvas',
    // The edited preset is asked for at each painting, so choosing another one needs no new
    // painter.
    paint: (ctx, w, h, time) => renderStreamStudioPreviewCanvas(ctx, w, h, state, time, getActiveEditedStreamTheme()),
  })
}
