/*
 * Draws the window of one screen: its slice of the master picture or a test card, with the covers
 * over either. Slice, edge blend and test card go through the output colour; the covers are drawn
 * after it, straight on the window. The slice is placed by a chain of transforms, while test card
 * and covers are drawn in the screen's own size and stretched to the window.
 */
import type { Ctx } from '#draw/drawing'
import { radians } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import { fitOf } from '#model/screens/fit'
import type { OutputScreen } from '#model/screens/output-records'
import { placeOf } from '#outputs/areas'
import { applyProjectorEdgeBlendMask } from '#outputs/edge-blend'
import { masterSize, screenSize } from '#outputs/master-size'
import { drawInOutputColour } from '#outputs/output-colour'
import { tagOf, viewOf } from '#outputs/screen-slices'
import { drawOutputTestCard } from '#outputs/test-card'
import { drawSharedPicture } from '#program/frame-pictures'
import { renderFullCompositeForTag } from './composite-for-tag'
import { drawCovers } from './covers'
import type { OnAir } from './follow-console'

/** One screen's slice of the master picture over a whole window. A part that is turned on the master stands upright. */
export function drawScreenOutput(
  ctx: Ctx,
  w: number,
  h: number,
  onAir: Readonly<OnAir>,
  time: number,
  screen: Readonly<OutputScreen>,
): void {
  const { live } = onAir
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => {
    // Either switch is enough, the one for all screens or this screen's own. The card then
    // replaces both slice and edge blend.
    if (live.showTestCard || screen.showTestCard) {
      drawTestCard(on, w, h, live, time, screen)
      return
    }
    drawSlice(on, w, h, onAir, time, screen)
    applyProjectorEdgeBlendMask(on, { x: 0, y: 0, w, h }, screen)
  })
  inShapeOfSlice(ctx, w, h, live, screen, (width, height) => drawCovers(ctx, width, height, live, time))
}

/** What fills the window by itself is round on the wall where the program is. */
function inShapeOfSlice(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  screen: Readonly<OutputScreen>,
  draw: (width: number, height: number) => void,
): void {
  const [width, height] = screenSize(screen, live)
  ctx.save()
  // A screen size of 960 by 1080 in a window of 1920 by 1080 gives a scale of 2 across and 1 down.
  ctx.scale(w / width, h / height)
  draw(width, height)
  ctx.restore()
}

function drawTestCard(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  screen: Readonly<OutputScreen>,
): void {
  inShapeOfSlice(ctx, w, h, live, screen, (width, height) => {
    const all = { x: 0, y: 0, w: width, h: height }
    drawOutputTestCard(ctx, all, `${screen.name} [${tagOf(screen)}]`, `${w}x${h}px · NDI/WEB OUT`, time)
  })
}

function drawSlice(
  ctx: Ctx,
  w: number,
  h: number,
  onAir: Readonly<OnAir>,
  time: number,
  screen: Readonly<OutputScreen>,
): void {
  const { scaleX, scaleY, offsetX, offsetY, turn } = fitOf(screen)
  const [masterWidth, masterHeight] = masterSize(onAir.live)
  const slice = placeOf(screen, masterWidth, masterHeight)
  const view = viewOf(screen)
  ctx.save()
  // Canvas transforms reach the drawing from the last to the first: the slice's centre moves to
  // the origin, is turned upright, scaled to the window, then set at its middle plus the offset.
  // Another order would turn or scale around the wrong point.
  ctx.translate(w / 2 + offsetX, h / 2 + offsetY)
  // A slice under one pixel counts as one, so the division never meets zero.
  ctx.scale((w / Math.max(1, slice.w)) * scaleX, (h / Math.max(1, slice.h)) * scaleY)
  ctx.rotate(-radians(turn))
  ctx.translate(-slice.x - slice.w / 2, -slice.y - slice.h / 2)
  drawSharedPicture(ctx, masterWidth, masterHeight, onAir.live, view, (on) =>
    renderFullCompositeForTag(on, masterWidth, masterHeight, onAir, time, view),
  )
  ctx.restore()
}
