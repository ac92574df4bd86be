import type { Ctx, Rect } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'

const BLUR = 8

/**
 * Draws a soft line along the inner sides of an area. It is blurred in one corner only, which is mirrored into the others
 * and stretched along the sides: blurred as a whole, the line stops the picture for 40 ms.
 */
export function drawSoftOutline(ctx: Ctx, { x, y, w, h }: Rect, colour: string, width: number): void {
  const reach = Math.min(Math.ceil(width / 2 + 3 * BLUR), Math.floor(w / 2), Math.floor(h / 2))
  if (reach < 1) return
  const corner = keptDrawing(`soft corner ${colour} ${width}`, reach, reach, (on) => {
    on.filter = `blur(${BLUR}px)`
    on.strokeStyle = colour
    on.lineWidth = width
    on.strokeRect(0, 0, w, h)
  })
  for (const [left, across] of [[x, 1] as const, [x + w, -1] as const]) {
    for (const [top, down] of [[y, 1] as const, [y + h, -1] as const]) {
      ctx.save()
      ctx.translate(left, top)
      ctx.scale(across, down)
      ctx.drawImage(corner, 0, 0)
      ctx.drawImage(corner, reach - 1, 0, 1, reach, reach, 0, w / 2 - reach, reach)
      ctx.drawImage(corner, 0, reach - 1, reach, 1, 0, reach, reach, h / 2 - reach)
      ctx.restore()
    }
  }
}
