import { clamp } from '#model/basics/arithmetic'
import type { Rect } from './drawing'

/** The smallest upright rectangle around all points. */
export function boundsOf(points: readonly { x: number; y: number }[]): Rect {
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  const [x, y] = [Math.min(...xs), Math.min(...ys)]
  return { x, y, w: Math.max(...xs) - x, h: Math.max(...ys) - y }
}

const cornersOf = ({ x, y, w, h }: Rect) => [
  { x, y },
  { x: x + w, y },
  { x, y: y + h },
  { x: x + w, y: y + h },
]

/** The smallest upright rectangle around all of them. */
export const around = (areas: readonly Rect[]): Rect => boundsOf(areas.flatMap(cornersOf))

/** The smallest upright rectangle around an area that was moved, turned or scaled. */
export const transformed = (area: Rect, by: DOMMatrix): Rect =>
  boundsOf(cornersOf(area).map((corner) => by.transformPoint(corner)))

/** How far the farthest corner of an area lies from a point. */
export const farthestCorner = (area: Rect, x: number, y: number): number =>
  Math.max(...cornersOf(area).map((corner) => Math.hypot(corner.x - x, corner.y - y)))

export const grown = ({ x, y, w, h }: Rect, rim: number): Rect => ({
  x: x - rim,
  y: y - rim,
  w: w + 2 * rim,
  h: h + 2 * rim,
})

export const areaOf = ({ width, height }: HTMLCanvasElement): Rect => ({ x: 0, y: 0, w: width, h: height })

/** The whole pixels that an area covers inside another, in steps of so many pixels. */
export function pixelsWithin({ x, y, w, h }: Rect, outer: Rect, step = 1): Rect {
  const left = clamp(step * Math.floor(x / step), outer.x, outer.x + outer.w - 1)
  const top = clamp(step * Math.floor(y / step), outer.y, outer.y + outer.h - 1)
  const right = clamp(step * Math.ceil((x + w) / step), left + 1, outer.x + outer.w)
  const bottom = clamp(step * Math.ceil((y + h) / step), top + 1, outer.y + outer.h)
  return { x: left, y: top, w: right - left, h: bottom - top }
}
