import type { Ctx } from '#draw/drawing'
import { radians } from '#model/basics/arithmetic'
import { fitOf, isPlainFit } from '#model/screens/fit'
import type { OutputScreen } from '#model/screens/output-records'
import { placeOf } from '#outputs/areas'
import { applyProjectorEdgeBlendMask } from '#outputs/edge-blend'
import { drawInOutputColour } from '#outputs/output-colour'
import { viewOf } from '#outputs/screen-slices'
import { drawOutputTestCard } from '#outputs/test-card'
import { drawSharedPicture } from '#program/frame-pictures'
import { renderFullCompositeForTag } from './composite-for-tag'
import { drawCovers } from './covers'
import type { OnAir } from './follow-console'
import type { DrawOutput } from './run-window'

/** The whole master picture, under the logo and the blackout that cover all of it. */
export const drawMasterOutput: DrawOutput = (ctx, w, h, onAir, time) => {
  const { live } = onAir
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => {
    if (live.showTestCard) drawOutputTestCard(on, { x: 0, y: 0, w, h }, 'MASTER OUTPUT 1', `${w}x${h}`, time)
    else drawScreens(on, w, h, onAir, time)
  })
  drawCovers(ctx, w, h, live, time)
}

const wholePicture: OutputScreen = { id: '', name: '', x: 0, y: 0, w: 1, h: 1 }

/** Whether the screen shows the program just as it is. */
const isWhole = (screen: Readonly<OutputScreen>): boolean =>
  [screen.w, screen.h].every((size) => size === 1) &&
  ![screen.x, screen.y, screen.showTestCard].some(Boolean) &&
  isPlainFit(screen)

/** Each screen shows its own part of the program in its place; what lies outside all screens is black. */
function drawScreens(ctx: Ctx, w: number, h: number, onAir: Readonly<OnAir>, time: number): void {
  const { screens } = onAir.live
  const [first = wholePicture] = screens
  if (screens.length <= 1 && isWhole(first)) {
    renderFullCompositeForTag(ctx, w, h, onAir, time, viewOf(first))
    applyProjectorEdgeBlendMask(ctx, { x: 0, y: 0, w, h }, first)
    return
  }
  for (const screen of screens) drawScreen(ctx, w, h, onAir, time, screen)
}

/** A part that is turned on the master canvas stands upright in the screen's place. */
function drawScreen(
  ctx: Ctx,
  w: number,
  h: number,
  onAir: Readonly<OnAir>,
  time: number,
  screen: Readonly<OutputScreen>,
): void {
  const { scaleX, scaleY, offsetX, offsetY, turn } = fitOf(screen)
  const area = placeOf(screen, w, h)
  if (screen.showTestCard) {
    drawOutputTestCard(ctx, area, screen.name, `${Math.round(area.w)}x${Math.round(area.h)}`, time)
    return
  }
  const centreX = area.x + area.w / 2
  const centreY = area.y + area.h / 2
  const view = viewOf(screen)
  ctx.save()
  ctx.beginPath()
  ctx.rect(area.x, area.y, area.w, area.h)
  ctx.clip()
  ctx.translate(centreX + offsetX, centreY + offsetY)
  ctx.rotate(-radians(turn))
  ctx.scale(scaleX, scaleY)
  ctx.translate(-centreX, -centreY)
  drawSharedPicture(ctx, w, h, onAir.live, view, (on) => renderFullCompositeForTag(on, w, h, onAir, time, view))
  applyProjectorEdgeBlendMask(ctx, area, screen)
  ctx.restore()
}
