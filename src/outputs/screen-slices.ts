import type { Ctx } from '#draw/drawing'
import { radians } from '#model/arithmetic'
import type { OutputScreen } from '#model/output-records'
import type { ShownState } from '#model/shown-state'
import { drawProgramPicture } from '#program/frame-pictures'
import { masterSize } from './master-size'
import { drawInOutputColour } from './output-colour'

/** The program as one screen shows it, at its place in a master picture of w to h. */
export function renderSingleScreenSlice(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  screen: Readonly<OutputScreen>,
  time: number,
): void {
  const { outScaleX = 1, outScaleY = 1, outOffsetX = 0, outOffsetY = 0, outRot = 0, tag, enabledLayers } = screen
  const [masterWidth, masterHeight] = masterSize(live)
  const centreX = (screen.x + screen.w / 2) * w
  const centreY = (screen.y + screen.h / 2) * h

  ctx.save()
  ctx.translate(centreX, centreY)
  ctx.rotate(radians(outRot))
  ctx.beginPath()
  ctx.rect((-screen.w * w) / 2, (-screen.h * h) / 2, screen.w * w, screen.h * h)
  ctx.rotate(-radians(outRot))
  ctx.clip()
  ctx.translate((outOffsetX * w) / masterWidth, (outOffsetY * h) / masterHeight)
  ctx.scale(outScaleX, outScaleY)
  ctx.translate(-centreX, -centreY)
  drawProgramPicture(ctx, w, h, live, time, { tag: tag || 'LED', enabledLayers })
  ctx.restore()
}

/** The master output: every screen's slice of the program, in the colours of the outputs. */
export function renderRealOutputCrop(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>, time: number): void {
  drawInOutputColour(ctx, w, h, live.outputColor, (on) => {
    on.fillStyle = '#000000'
    on.fillRect(0, 0, w, h)
    if (live.screens.length === 0) drawProgramPicture(on, w, h, live, time)
    for (const screen of live.screens) renderSingleScreenSlice(on, w, h, live, screen, time)
  })
}
