/*
 * Fills the area in one colour, then lays every other square over it.
 */
import type { Ctx } from './drawing'

/** What shows through where a picture is transparent. */
export function drawCheckerboard(ctx: Ctx, w: number, h: number, square: number, [even, odd]: [string, string]): void {
  ctx.fillStyle = even
  ctx.fillRect(0, 0, w, h)
  ctx.fillStyle = odd
  ctx.beginPath()
  for (let row = 0; row * square < h; row++) {
    // Row 0 starts at column 1, row 1 at 0; the last squares may overrun the area.
    for (let column = (row + 1) % 2; column * square < w; column += 2) {
      ctx.rect(column * square, row * square, square, square)
    }
  }
  ctx.fill()
}
