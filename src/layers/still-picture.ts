import { areaOf, grown, pixelsWithin, transformed } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'

/** Something that is slow to draw. */
interface StillPicture {
  /** All that its look depends on but the place. */
  key: string
  /** What it fills, in the coordinates of the drawing, and how many pixels of shadow lie around. */
  area: Rect
  margin: number
  /** Where it rests while it moves a little; without it, where it is drawn. */
  place?: DOMMatrix
  /** How far the finished picture is faded in. */
  opacity?: number
}

/** What was drawn lately, and where. */
const drawnBefore = new Set<string>()

/** Paints something that changes at times, and copies it once it looks as before. */
export function drawStill(ctx: Ctx, picture: StillPicture, paint: (ctx: Ctx) => void): void {
  const key = picture.key + (picture.place ?? ctx.getTransform())
  const isStill = drawnBefore.delete(key)
  drawnBefore.add(key)
  const [oldest = ''] = drawnBefore
  if (drawnBefore.size > 100) drawnBefore.delete(oldest)
  if (isStill) drawCopied(ctx, picture, paint)
  else paint(ctx)
}

/** Paints something once, and copies it as long as it rests at the same place. */
export function drawCopied(
  ctx: Ctx,
  { key, area, margin, place, opacity = 1 }: StillPicture,
  paint: (ctx: Ctx) => void,
): void {
  const here = ctx.getTransform()
  const atRest = place ?? here
  const frame = areaOf(ctx.canvas)
  // What lies a little outside may move into the frame.
  const { x, y, w, h } = pixelsWithin(grown(transformed(area, atRest), margin), grown(frame, Math.ceil(frame.w / 20)))
  const picture = keptDrawing(key + atRest, w, h, (target) => {
    target.setTransform(new DOMMatrix().translate(-x, -y).multiply(atRest))
    paint(target)
  })
  ctx.save()
  ctx.setTransform(here.multiply(atRest.inverse()))
  ctx.globalAlpha = opacity
  ctx.drawImage(picture, x, y)
  ctx.restore()
}
