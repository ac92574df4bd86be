/*
 * Builds the setup workspace of rulers, viewport, map and hint line, and keeps it drawn in two
 * ways. The overlay is a template, redrawn when one of its topics is raised or directly during a
 * drag, while the canvas beneath is painted by the frame loop. mountCanvas has to render the
 * workspace first, because what follows looks its elements up by id.
 */
import { html, render } from 'lit-html'
import { addPainter } from '#live/frames/frame-loop'
import { drawSetupGrid } from '#outputs/screen-marks'
import { renderRealOutputCrop } from '#outputs/screen-slices'
import { renderStageArrangementPreview } from '#outputs/stage-arrangement'
import { on } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { programCaption } from '#ui/frame/monitor-caption'
import { monitorSize } from '#ui/frame/monitor-size'
import { boxes, handles, snapIndicators } from './boxes'
import { showCursor } from './cursor'
import { guides, pullGuide } from './guides'
import { drawSetupRulers } from './rulers'
import { USUAL_WIDTH, zoomByWheel, zoomToFit } from './zoom'

const hints = {
  output: 'Definí el recorte exacto que sale hacia el procesador LED/OBS',
  stage: 'Ordená, escalá y rotá visualmente las pantallas sin alterar el recorte de salida',
}
const handlesHint =
  'Arrastrá la caja hasta cubrir lo que va a esa pantalla · Esquinas: escalar · Ctrl: estirar · Alt: recortar · Perilla de arriba: rotar'

/**
 * The zoom enters through the width alone: 820 pixels at zoom 1.5 make 1230. Boxes and guides are
 * placed in percent and follow.
 */
const map = () => html`
  <div class="map-caption one-line">${programCaption('● VIVO (PROGRAM AL AIRE)')}</div>
  <div class="multiscreen-map" id="multiscreenMap" style="width:${Math.round(USUAL_WIDTH * state.setupZoom)}px" @pointermove=${showCursor}>
    <canvas id="setupCanvas"></canvas>
    ${boxes(redraw)} ${guides(redraw)} ${handles(redraw)} ${snapIndicators()}
  </div>
`

/**
 * Draws the map without raising 'setup', so a drag can call it on each move and leave the other
 * listeners alone.
 */
const redraw = () => render(map(), element('setupMapArea'))

/**
 * The upper ruler gives guides of axis 'h', which are placed from the top; the left one gives 'v',
 * placed from the left.
 */
const workspace = html`
  <span class="ruler-corner">px</span>
  <div class="ruler" @pointerdown=${(down: PointerEvent) => pullGuide(down, 'h', redraw)}>
    <canvas id="rulerTopCanvas"></canvas>
  </div>
  <div class="ruler" @pointerdown=${(down: PointerEvent) => pullGuide(down, 'v', redraw)}>
    <canvas id="rulerLeftCanvas"></canvas>
  </div>
  <div class="viewport" id="setupViewport" @scroll=${drawSetupRulers}><div id="setupMapArea"></div></div>
  <p class="mapping-hint"><span id="setupModeHint"></span><span id="setupCursorCoords">X: 0px · Y: 0px</span></p>
`

function paint(ctx: CanvasRenderingContext2D, w: number, h: number, time: number): void {
  if (state.setupViewMode === 'output') {
    renderRealOutputCrop(ctx, w, h, state, time)
  } else {
    // The arrangement does not come until the end of paint, so the last frame is covered here
    // first.
    ctx.fillStyle = '#06070b'
    ctx.fillRect(0, 0, w, h)
  }
  // Between the two pictures on purpose of order: the grid lies over the output crop, but under
  // the arranged screens of the stage view.
  if (state.setupGridEnabled) drawSetupGrid(ctx, w, h)
  if (state.setupViewMode === 'stage') renderStageArrangementPreview(ctx, w, h, state, time)
}

/** The master picture as it goes out, with a box for each screen. */
export function mountCanvas(root: HTMLElement): void {
  render(workspace, root)
  addPainter({ view: 'setup', canvas: 'setupCanvas', size: () => monitorSize(1280, 360), paint })
  keepDrawn(element('setupMapArea'), ['setup', 'onAir', 'logo', 'decks', 'playlist'], map)

  const viewAtStart = state.setupViewMode
  let wasChosen = false
  keepDrawn(element('setupModeHint'), 'setup', () => {
    // Once true it stays true. Starting in 'output', the help for the grips is shown; after a
    // visit to 'stage', a return to 'output' shows the hint of that view instead.
    wasChosen ||= state.setupViewMode !== viewAtStart
    return wasChosen ? hints[state.setupViewMode] : handlesHint
  })

  on('setup', drawSetupRulers)
  // Catches changes of size that no raise announces, such as a resized window. The map observed
  // below comes from map(), so the keepDrawn above must have drawn it by now.
  const sizes = new ResizeObserver(drawSetupRulers)
  sizes.observe(element('setupViewport'))
  sizes.observe(element('multiscreenMap'))
  zoomToFit(element('multiscreenMap'), element('setupViewport'))
  // Not in the template: there it could not keep the page from scrolling.
  element('setupViewport').addEventListener('wheel', zoomByWheel, { passive: false })
}
