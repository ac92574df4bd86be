import { transformed } from '#core/draw/areas'
import type { Ctx, Rect } from '#core/draw/drawing'

/** What the surface shows of the drawing's own plane, however the layer is moved, turned or scaled. */
export function visibleArea(ctx: Ctx): Rect {
  const { width, height } = ctx.canvas
  return transformed({ x: 0, y: 0, w: width, h: height }, ctx.getTransform().inverse())
}
