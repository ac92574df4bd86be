import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { keptDrawing } from '#draw/kept-drawings'

/**
 * A narrow picture whose colours run down from `start` to `end`. Where many shapes share a gradient
 * of more than two colours, copies of such a strip take half the time.
 */
export function colourStrip(
  [width, length]: [width: number, length: number],
  [start, end]: [start: number, end: number],
  ...stops: [at: number, colour: string][]
): HTMLCanvasElement {
  return keptDrawing(`colour strip ${start} ${end} ${stops}`, width, length, (ctx) => {
    ctx.fillStyle = withStops(ctx.createLinearGradient(0, start, 0, end), ...stops)
    ctx.fillRect(0, 0, width, length)
  })
}

/** The strip as a fill for any shape: answers it with the strip's top moved to this height. */
export function stripFill(ctx: Ctx, strip: HTMLCanvasElement): (top: number) => CanvasPattern {
  const fill = ctx.createPattern(strip, 'repeat')
  if (!fill) throw new Error('The browser makes no pattern of a strip of colours')
  // On a scaled or turned layer this halves the time, and colours that run softly need it no more.
  ctx.imageSmoothingEnabled = false
  return (top) => {
    fill.setTransform(new DOMMatrix().translate(0, Math.round(top)))
    return fill
  }
}
