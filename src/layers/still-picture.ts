import type { Ctx, Rect } from '#core/draw/drawing'
import { keptDrawing } from '#core/draw/kept-drawings'
import { clamp } from '#core/model/fallback'

/** What was drawn lately, and where. */
const drawnBefore = new Set<string>()

/** Paints something that moves at times, and copies it like `drawCopied` once it stands still. */
export function drawStill(ctx: Ctx, key: string, area: Rect, margin: number, paint: (ctx: Ctx) => void): void {
  const keyHere = key + ctx.getTransform()
  const isStill = drawnBefore.delete(keyHere)
  drawnBefore.add(keyHere)
  const [oldest = ''] = drawnBefore
  if (drawnBefore.size > 100) drawnBefore.delete(oldest)
  if (isStill) drawCopied(ctx, key, area, margin, paint)
  else paint(ctx)
}

/**
 * Paints something that is slow to draw, and copies it as long as it stands at the same place.
 * The key says all that its look depends on but the place; the margin is pixels of the surface around the area.
 */
export function drawCopied(ctx: Ctx, key: string, area: Rect, margin: number, paint: (ctx: Ctx) => void): void {
  const place = ctx.getTransform()
  const { x, y, w, h } = onSurface(ctx, place, area, margin)
  const picture = keptDrawing(key + place, w, h, (target) => {
    target.setTransform(new DOMMatrix().translate(-x, -y).multiply(place))
    paint(target)
  })
  ctx.save()
  ctx.resetTransform()
  ctx.globalAlpha = 1
  ctx.drawImage(picture, x, y)
  ctx.restore()
}

/** The pixels of the surface that an area covers as it is placed. */
function onSurface({ canvas }: Ctx, place: DOMMatrix, { x, y, w, h }: Rect, margin: number): Rect {
  const corners = [
    place.transformPoint({ x, y }),
    place.transformPoint({ x: x + w, y }),
    place.transformPoint({ x, y: y + h }),
    place.transformPoint({ x: x + w, y: y + h }),
  ]
  const across = corners.map((corner) => corner.x)
  const down = corners.map((corner) => corner.y)
  const left = clamp(Math.floor(Math.min(...across) - margin), 0, canvas.width)
  const top = clamp(Math.floor(Math.min(...down) - margin), 0, canvas.height)
  const right = clamp(Math.ceil(Math.max(...across) + margin), left + 1, canvas.width + 1)
  const bottom = clamp(Math.ceil(Math.max(...down) + margin), top + 1, canvas.height + 1)
  return { x: left, y: top, w: right - left, h: bottom - top }
}
