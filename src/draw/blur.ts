import { areaOf } from './areas'
import type { Ctx } from './drawing'
import { paintFiltered } from './paint-filtered'
import { borrowSurface, giveBack, type Surface } from './surface'

export interface Softness {
  blur: number
  /** Filters that follow the blur, such as a brightness. */
  filters?: string
  /** How much smaller the blurred picture is; by itself as small as nobody sees. */
  reduction?: number
}

/**
 * The browser blurs by whole pixels. Reduced until exactly one of these amounts is left, a picture looks
 * as if it had been blurred at full size, to less than half a step of 255.
 */
export function reductionFor(blur: number): number {
  if (blur < 2) return 2
  return blur / (blur < 4.5 ? 1.12 : blur < 9 ? 1.6 : blur < 30 ? 2.66 : 3.72)
}

/** What there is to do at the reduced size. */
function atReducedSize(w: number, h: number, { blur, reduction = reductionFor(blur) }: Softness) {
  const columns = Math.max(1, Math.round(w / reduction))
  const rows = Math.max(1, Math.round(h / reduction))
  // More blur than this leaves nothing to see, and the browser draws nothing at all.
  const reducedBlur = Math.min(columns / 3, rows / 3, blur / reduction)
  // Reducing and enlarging alone soften by half a reduced pixel.
  const blurLeft = Math.sqrt(Math.max(0, reducedBlur ** 2 - 0.25))
  // Thin lines would flicker when only every fourth pixel counts.
  const smoothing: ImageSmoothingQuality = reduction > 2 ? 'medium' : 'low'
  return { columns, rows, blurLeft, smoothing }
}

function filterOf(blur: number, filters = ''): string {
  if (blur <= 0.2) return filters || 'none'
  // The browser makes 2.2 pixels of 1.9; two smaller blurs come closer.
  const blurs = blur > 1.86 && blur < 2.1 ? 'blur(1.4px) blur(1px)' : `blur(${blur}px)`
  return `${blurs} ${filters}`
}

/**
 * Paints something blurred, at a smaller size: without a graphics card that takes a fifth of the time.
 * `paint` works in a frame of w to h and draws once, since every single shape would be blurred anew.
 * Draw the answered picture enlarged, before anything else is blurred.
 */
export function paintBlurred(w: number, h: number, softness: Softness, paint: (ctx: Ctx) => void): Surface {
  const { columns, rows, blurLeft, smoothing } = atReducedSize(w, h, softness)
  const soft = paintFiltered(columns, rows, filterOf(blurLeft, softness.filters), (ctx) => {
    ctx.scale(columns / w, rows / h)
    ctx.imageSmoothingQuality = smoothing
    paint(ctx)
  })
  // It rests with its picture, and long enough for that to be drawn.
  giveBack(soft)
  return soft
}

/** Whole pixels, so that there is no seam between a picture and its mirror images, and few sizes of surface, which are dear to make. */
const RIM = 12

/** The neighbours of a frame on all sides. */
const neighbours = [-1, 0, 1]
  .flatMap((column) => [-1, 0, 1].map((row) => ({ column, row })))
  .filter(({ column, row }) => column || row)

/** Blurs a picture, or a part of it. Beyond its edges it goes on as in a mirror: it would darken there otherwise. */
export function blurredFrame(
  picture: HTMLCanvasElement,
  softness: Softness,
  { x, y, w, h } = areaOf(picture),
): Surface {
  const { columns, rows, blurLeft, smoothing } = atReducedSize(w, h, softness)
  const small = borrowSurface(columns, rows)
  small.ctx.imageSmoothingQuality = smoothing
  small.ctx.drawImage(picture, x, y, w, h, 0, 0, columns, rows)

  const rim = RIM * Math.ceil((3 * blurLeft) / RIM)
  const withEdges = borrowSurface(columns + 2 * rim, rows + 2 * rim)
  const { ctx } = withEdges
  ctx.drawImage(small.canvas, rim, rim)
  for (const { column, row } of neighbours) {
    ctx.setTransform(
      column ? -1 : 1,
      0,
      0,
      row ? -1 : 1,
      rim + (column > 0 ? 2 * columns : 0),
      rim + (row > 0 ? 2 * rows : 0),
    )
    ctx.drawImage(small.canvas, 0, 0)
  }

  const isSlight = blurLeft <= 1.01
  const blurred = isSlight ? blurredSlightly(withEdges, blurLeft) : withEdges
  const soft = paintFiltered(columns, rows, filterOf(isSlight ? 0 : blurLeft, softness.filters), (ctx) =>
    ctx.drawImage(blurred.canvas, -rim, -rim),
  )
  for (const surface of [small, blurred, soft]) giveBack(surface)
  return soft
}

/** Blurs by up to one pixel, shifting the picture to and fro by parts of it: the browser's own blur takes four times as long. */
function blurredSlightly(picture: Surface, blur: number): Surface {
  const { width, height } = picture.canvas
  // Each time softens by up to half a pixel.
  const ways = blur < 0.71 ? [1, -1] : [1, -1, 1, -1]
  const shift = 0.5 - Math.sqrt(Math.max(0, 0.25 - blur ** 2 / ways.length))
  let blurred = picture
  for (const way of shift > 0 ? ways : []) {
    const next = borrowSurface(width, height)
    next.ctx.drawImage(blurred.canvas, way * shift, way * shift)
    giveBack(blurred)
    blurred = next
  }
  return blurred
}

/**
 * Draws a blurred copy over the frame. Smoothing is dear by the pixel, so a strongly reduced copy
 * is smoothed up to half the size only; from there on every pixel counts four times.
 */
export function drawEnlarged(ctx: Ctx, { canvas: copy }: Pick<Surface, 'canvas'>, w: number, h: number): void {
  if (copy.width * 3 > w) {
    ctx.drawImage(copy, 0, 0, w, h)
    return
  }
  const half = borrowSurface(Math.ceil(w / 2), Math.ceil(h / 2))
  const alpha = ctx.globalAlpha
  // Here it costs a quarter of what it would cost below.
  half.ctx.globalAlpha = alpha
  half.ctx.drawImage(copy, 0, 0, half.canvas.width, half.canvas.height)
  ctx.globalAlpha = 1
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(half.canvas, 0, 0, w, h)
  ctx.imageSmoothingEnabled = true
  ctx.globalAlpha = alpha
  giveBack(half)
}
