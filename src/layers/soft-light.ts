import { drawEnlarged } from '#draw/blur'
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'

const reduction = 4

/** Lets soft light be painted at a quarter of the size: enlarged it looks the same and takes a fraction of the time. */
export function paintSoftly(ctx: Ctx, paint: (small: Ctx) => void): void {
  const [w, h] = [Math.ceil(ctx.canvas.width / reduction), Math.ceil(ctx.canvas.height / reduction)]
  const scratch = borrowSurface(w, h)
  scratch.ctx.setTransform(new DOMMatrix().scale(1 / reduction).multiply(ctx.getTransform()))
  paint(scratch.ctx)

  ctx.save()
  ctx.resetTransform()
  drawEnlarged(ctx, scratch, w * reduction, h * reduction)
  ctx.restore()
  giveBack(scratch)
}
