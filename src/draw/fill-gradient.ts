import type { Ctx, Rect } from './drawing'
import { withStops } from './gradient'
import { createSurface, type Surface } from './surface'

const LENGTH = 256

type Fill = (ctx: Ctx, area: Rect, ...stops: [at: number, colour: string][]) => void

function stretched(w: number, h: number): Fill {
  let strip: Surface | undefined
  return (ctx, area, ...stops) => {
    strip ??= createSurface(w, h)
    const { canvas, ctx: small } = strip
    small.clearRect(0, 0, w, h)
    small.fillStyle = withStops(small.createLinearGradient(0, 0, w === 1 ? 0 : w, h === 1 ? 0 : h), ...stops)
    small.fillRect(0, 0, w, h)
    ctx.drawImage(canvas, area.x, area.y, area.w, area.h)
  }
}

// Without a graphics card a gradient of more than two colours takes 9 ms over a frame of 1920 x 1080.
// Drawn on a strip one pixel wide and stretched, it looks the same and takes 1 ms.

/** Fills the area with colours from top to bottom. */
export const fillDown = stretched(1, LENGTH)

/** Fills the area with colours from left to right. */
export const fillAcross = stretched(LENGTH, 1)
