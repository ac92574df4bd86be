import type { Ctx, Rect } from '#draw/drawing'
import { radians } from '#model/basics/arithmetic'
import type { OutputScreen } from '#model/screens/output-records'

/** Where a screen's slice lies in a master picture of w to h. */
export const placeOf = (screen: Readonly<OutputScreen>, w: number, h: number): Rect => ({
  x: screen.x * w,
  y: screen.y * h,
  w: screen.w * w,
  h: screen.h * h,
})

/** The whole pixels that an area touches: copied between pixels, a picture takes ten times as long and pales at its edges. */
export function wholePixels({ x, y, w, h }: Readonly<Rect>): Rect {
  const [left, top] = [Math.floor(x), Math.floor(y)]
  return { x: left, y: top, w: Math.max(1, Math.ceil(x + w) - left), h: Math.max(1, Math.ceil(y + h) - top) }
}

/** Begins a path around the area, turned clockwise about its middle: to clip or to stroke. */
export function traceRotatedScreenMaskPath(ctx: Ctx, { x, y, w, h }: Readonly<Rect>, degrees = 0): void {
  ctx.beginPath()
  if (!degrees) {
    ctx.rect(x, y, w, h)
    return
  }
  const [cos, sin] = [Math.cos(radians(degrees)), Math.sin(radians(degrees))]
  const [middleX, middleY] = [x + w / 2, y + h / 2]
  for (const [dx, dy] of [
    [-w, -h],
    [w, -h],
    [w, h],
    [-w, h],
  ] as const) {
    ctx.lineTo(middleX + (dx * cos - dy * sin) / 2, middleY + (dx * sin + dy * cos) / 2)
  }
  ctx.closePath()
}
