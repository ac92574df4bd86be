import { clamp } from '#core/model/fallback'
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

/** The pixels of a picture that an area covers with a margin around it, in steps of so many pixels. */
export function coveredPixels(picture: HTMLCanvasElement, { x, y, w, h }: Rect, margin: number, step = 1): Rect {
  const left = clamp(step * Math.floor((x - margin) / step), 0, picture.width - 1)
  const top = clamp(step * Math.floor((y - margin) / step), 0, picture.height - 1)
  const right = clamp(step * Math.ceil((x + w + margin) / step), left + 1, picture.width)
  const bottom = clamp(step * Math.ceil((y + h + margin) / step), top + 1, picture.height)
  return { x: left, y: top, w: right - left, h: bottom - top }
}
