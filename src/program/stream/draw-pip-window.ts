import type { Ctx } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { colourOr } from '#draw/sound-colour'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import type { PaintAt } from '../moves'
import type { PipWindow } from './pip-window'

const GROUND = '#050812'

/** The window with its content at `area`, on its way to or from where it rests. `framed` tells how much of its shadow and border is to be seen. */
export function drawPipWindow(
  ctx: Ctx,
  area: PipWindow,
  atRest: PipWindow,
  framed: number,
  config: Readonly<StreamOutputConfig>,
  paint: PaintAt,
): void {
  const outline = new Path2D()
  outline.roundRect(area.x, area.y, area.w, area.h, Math.max(0, area.radius))

  ctx.save()
  ctx.globalAlpha *= framed
  if (config.presPipShadow) drawShadow(ctx, area, atRest)
  ctx.restore()

  ctx.save()
  ctx.clip(outline)
  ctx.fillStyle = GROUND
  ctx.fill(outline)
  ctx.translate(area.x, area.y)
  paint(ctx, area.w, area.h)
  ctx.restore()

  if (area.borderW <= 0.2) return
  ctx.save()
  ctx.globalAlpha *= framed
  ctx.strokeStyle = colourOr(config.presPipBorderColor, '#38bdf8')
  ctx.lineWidth = area.borderW
  ctx.stroke(outline)
  ctx.restore()
}

/** Shadows are soft: a picture of a quarter of the size looks the same. */
const SMALLER = 4

/** Blurred once, and then stretched to where the window moves: blurring a large shadow takes 11 ms. */
function drawShadow(ctx: Ctx, area: PipWindow, { w, h, radius }: PipWindow): void {
  const unit = ctx.canvas.height / 720
  const blur = Math.max(12, 26 * unit)
  const fall = Math.max(4, 10 * unit)
  const rim = Math.ceil(1.5 * blur + fall)
  const [width, height] = [Math.ceil((w + 2 * rim) / SMALLER), Math.ceil((h + 2 * rim) / SMALLER)]
  const shadow = keptDrawing(`shadow ${w}x${h} ${radius}`, width, height, (on) => {
    on.scale(1 / SMALLER, 1 / SMALLER)
    on.fillStyle = GROUND
    on.shadowColor = 'rgba(0, 0, 0, 0.78)'
    on.shadowBlur = blur / SMALLER
    on.shadowOffsetY = fall / SMALLER
    on.roundRect(rim, rim, w, h, Math.max(0, radius))
    on.fill()
  })
  const [across, down] = [area.w / w, area.h / h]
  const [shadowWidth, shadowHeight] = [width * SMALLER * across, height * SMALLER * down]
  ctx.drawImage(shadow, area.x - rim * across, area.y - rim * down, shadowWidth, shadowHeight)
}
