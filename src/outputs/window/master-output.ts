import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import { radians } from '#model/arithmetic'
import type { OutputScreen } from '#model/output-records'
import { calibration, drawInOutputColour } from '#outputs/output-colour'
import { drawBlackout } from '#program/blackout'
import { drawSharedPicture } from '#program/frame-pictures'
import { drawLogo } from '#program/logo'
import { renderFullCompositeForTag } from './composite-for-tag'
import type { OnAir } from './follow-console'
import type { DrawOutput } from './run-window'

/** The whole master picture, under the logo and the blackout that cover all of it. */
export const drawMasterOutput: DrawOutput = (ctx, w, h, onAir, time) => {
  const { live } = onAir
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => drawScreens(on, w, h, onAir, time))
  drawPart(ctx, 'Logo', () => {
    ctx.filter = calibration(live.outputColor)
    drawLogo(ctx, w, h, live, time)
  })
  drawBlackout(ctx, w, h, live)
}

const wholePicture: OutputScreen = { id: '', name: '', x: 0, y: 0, w: 1, h: 1 }

/** Whether the screen shows the program just as it is. */
const isWhole = ({ x, y, w, h, outScaleX = 1, outScaleY = 1, outOffsetX, outOffsetY, outRot }: OutputScreen): boolean =>
  [w, h, outScaleX, outScaleY].every((size) => size === 1) && ![x, y, outOffsetX, outOffsetY, outRot].some(Boolean)

const viewOf = ({ tag, enabledLayers }: Readonly<OutputScreen>) => ({ tag: tag || 'LED', enabledLayers })

/** Each screen shows its own part of the program in its place; what lies outside all screens is black. */
function drawScreens(ctx: Ctx, w: number, h: number, onAir: Readonly<OnAir>, time: number): void {
  const { screens } = onAir.live
  const [first = wholePicture] = screens
  if (screens.length <= 1 && isWhole(first)) {
    renderFullCompositeForTag(ctx, w, h, onAir, time, viewOf(first))
    return
  }
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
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
  const { outScaleX = 1, outScaleY = 1, outOffsetX = 0, outOffsetY = 0, outRot = 0 } = screen
  const centreX = (screen.x + screen.w / 2) * w
  const centreY = (screen.y + screen.h / 2) * h
  const view = viewOf(screen)
  ctx.save()
  ctx.beginPath()
  ctx.rect(screen.x * w, screen.y * h, screen.w * w, screen.h * h)
  ctx.clip()
  ctx.translate(centreX + outOffsetX, centreY + outOffsetY)
  ctx.rotate(-radians(outRot))
  ctx.scale(outScaleX, outScaleY)
  ctx.translate(-centreX, -centreY)
  drawSharedPicture(ctx, w, h, onAir.live, view, (on) => renderFullCompositeForTag(on, w, h, onAir, time, view))
  ctx.restore()
}
