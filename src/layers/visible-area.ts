import { areaOf, transformed } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'

/** What the surface shows of the drawing's own plane, however the layer is moved, turned or scaled. */
export const visibleArea = (ctx: Ctx): Rect => transformed(areaOf(ctx.canvas), ctx.getTransform().inverse())
