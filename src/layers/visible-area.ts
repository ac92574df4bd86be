import type { Ctx, Rect } from '#core/draw/drawing'

/** What the surface shows of the drawing's own plane, however the layer is moved, turned or scaled. */
export function visibleArea(ctx: Ctx): Rect {
  const { width, height } = ctx.canvas
  const toPlane = ctx.getTransform().inverse()
  const corners = [
    [0, 0],
    [width, 0],
    [0, height],
    [width, height],
  ].map(([x, y]) => toPlane.transformPoint({ x, y }))
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)]
  const [x, y] = [Math.min(...xs), Math.min(...ys)]
  return { x, y, w: Math.max(...xs) - x, h: Math.max(...ys) - y }
}
