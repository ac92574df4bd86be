/*
 * Adds a bar along the left side, two rails or four corner brackets to a card, depending on the
 * decoration's name; another name or none paints nothing. Colours must be set beforehand, and line
 * widths stay changed afterwards.
 */
import type { Ctx, Rect } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'

/** Draws what adorns a card, in the colours set on the surface. Its lengths don't grow with the frame. */
export function drawBoxDecoration(
  ctx: Ctx,
  { x, y, w, h }: Rect,
  decoration: string | undefined,
  radius: number,
  borderWidth: number,
): void {
  const right = x + w
  const bottom = y + h
  ctx.beginPath()

  if (decoration === 'accent_left') {
    const width = Math.max(4, Math.min(10, w * 0.018))
    // The bar is shortened at both ends to clear rounded corners: a radius of 20 takes 8 pixels
    // off each.
    ctx.roundRect(x, y + Math.min(8, radius * 0.4), width, Math.max(8, h - Math.min(16, radius * 0.8)), width / 2)
    ctx.fill()
  }

  if (decoration === 'double_rail') {
    ctx.lineWidth = Math.max(2, borderWidth)
    for (const railY of [y - 4, bottom + 4]) {
      ctx.moveTo(x + radius, railY)
      ctx.lineTo(right - radius, railY)
    }
    ctx.stroke()
  }

  if (decoration === 'corner_brackets') {
    // On small cards the arms shrink with the sides, so that brackets at neighbouring corners
    // don't meet.
    const length = Math.min(22, w * 0.12, h * 0.28)
    ctx.lineWidth = Math.max(2.5, or(borderWidth, 2) * 1.2)
    for (const [edgeX, inwards] of [
      [x - 3, x + length],
      [right + 3, right - length],
    ] as const) {
      ctx.moveTo(edgeX, y + length)
      ctx.lineTo(edgeX, y - 3)
      ctx.lineTo(inwards, y - 3)
      ctx.moveTo(edgeX, bottom - length)
      ctx.lineTo(edgeX, bottom + 3)
      ctx.lineTo(inwards, bottom + 3)
    }
    ctx.stroke()
  }
}
