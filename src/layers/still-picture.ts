import { coveredPixels, transformed } from '#core/draw/areas'
import type { Ctx, Rect } from '#core/draw/drawing'
import { keptDrawing } from '#core/draw/kept-drawings'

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
  const { x, y, w, h } = coveredPixels(ctx.canvas, transformed(area, place), margin)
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
