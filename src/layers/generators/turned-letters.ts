import type { Ctx } from '#draw/drawing'

/** Letters tremble when they move by whole pixels. Quarters would take twice the time in a small picture. */
const toHalf = (place: number): number => Math.round(2 * place) / 2

/**
 * Draws letters that each stand in a direction of their own. Every letter takes a half pixel and the nearest of some
 * directions, a pixel apart at its edge: nobody sees it, but the browser finds letters that it has drawn before and
 * needs half the time or less.
 */
export function turnedLetters(ctx: Ctx, size: number): (letter: string, x: number, y: number, turn: number) => void {
  const { width, height } = ctx.canvas
  const { a, b, c, d, e, f } = ctx.getTransform()
  const reach = size * Math.hypot(a, b)
  // Upright and lying letters stand exactly.
  const directions = 4 * Math.ceil((Math.PI * reach) / 4)

  return (letter, x, y, turn) => {
    const left = toHalf(a * x + c * y + e)
    const top = toHalf(b * x + d * y + f)
    if (left < -reach || left > width + reach || top < -reach || top > height + reach) return

    const angle = (2 * Math.PI * Math.round((turn / (2 * Math.PI)) * directions)) / directions
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    ctx.setTransform(a * cos + c * sin, b * cos + d * sin, c * cos - a * sin, d * cos - b * sin, left, top)
    ctx.fillText(letter, 0, 0)
  }
}
