import type { Ctx } from './drawing'
import { createSurface, resetSurface, type Surface } from './surface'

interface Softness {
  blur: number
  /** Filters that follow the blur, such as a brightness. */
  filters?: string
  /** How much smaller the blurred picture is; by itself as small as nobody sees. */
  reduction?: number
}

const reductionFor = (blur: number) => (blur >= 16 ? 8 : blur >= 3 ? 4 : 2)

/** More blur than this leaves nothing to see, and the browser draws nothing at all. */
const within = (w: number, blur: number) => Math.min(w / 3, blur)

let soft: Surface | undefined
let withEdges: Surface | undefined

/** Gives the surface a reduced size and a frame of w to h to draw in. */
function beginReduced(surface: Surface, w: number, h: number, reduction: number): Ctx {
  const { canvas, ctx } = surface
  resetSurface(surface, Math.max(1, Math.round(w / reduction)), Math.max(1, Math.round(h / reduction)))
  ctx.scale(canvas.width / w, canvas.height / h)
  // Thin lines would flicker when only every fourth pixel counts.
  ctx.imageSmoothingQuality = reduction > 2 ? 'medium' : 'low'
  return ctx
}

/**
 * Paints something blurred, at a smaller size: without a graphics card that takes a fifth of the time.
 * `paint` works in a frame of w to h and draws once, since every single shape would be blurred anew.
 * Draw the answered picture enlarged, before anything else is blurred.
 */
export function paintBlurred(
  w: number,
  h: number,
  { blur, filters = '', reduction = reductionFor(blur) }: Softness,
  paint: (ctx: Ctx) => void,
): Surface {
  soft ??= createSurface(1, 1)
  const ctx = beginReduced(soft, w, h, reduction)
  // Reducing and enlarging alone soften by half a reduced pixel.
  const blurLeft = Math.sqrt(Math.max(0, (within(w, blur) / reduction) ** 2 - 0.25))
  ctx.save()
  ctx.filter = `${blurLeft > 0.2 ? `blur(${blurLeft}px) ` : ''}${filters}` || 'none'
  paint(ctx)
  ctx.restore()
  ctx.resetTransform()
  return soft
}

/** The neighbours of a frame on all sides; each is its mirror image. */
const neighbours = [-1, 0, 1]
  .flatMap((column) => [-1, 0, 1].map((row) => ({ column, row })))
  .filter(({ column, row }) => column || row)

/**
 * Blurs a picture, or the frame inside its margin. Where there is nothing beyond the frame's edge, the frame goes on
 * as in a mirror: it would darken there otherwise.
 */
export function blurredFrame(picture: HTMLCanvasElement, softness: Softness, margin = 0): Surface {
  const w = picture.width - 2 * margin
  const h = picture.height - 2 * margin
  const { blur, reduction = reductionFor(blur) } = softness
  const reach = Math.ceil(3 * within(w, blur))
  const [wide, high] = [w + 2 * reach, h + 2 * reach]
  withEdges ??= createSurface(1, 1)
  const { canvas } = withEdges
  const ctx = beginReduced(withEdges, wide, high, reduction)
  ctx.translate(reach, reach)
  ctx.drawImage(picture, -margin, -margin)
  ctx.globalCompositeOperation = 'destination-over'
  for (const { column, row } of neighbours) {
    ctx.save()
    ctx.translate(column > 0 ? 2 * w : 0, row > 0 ? 2 * h : 0)
    ctx.scale(column ? -1 : 1, row ? -1 : 1)
    ctx.drawImage(picture, margin, margin, w, h, 0, 0, w, h)
    ctx.restore()
  }
  return paintBlurred(w, h, softness, (on) => on.drawImage(canvas, -reach, -reach, wide, high))
}

let half: Surface | undefined

/**
 * Draws a blurred copy over the frame. Smoothing is dear by the pixel, so a strongly reduced copy
 * is smoothed up to half the size only; from there on every pixel counts four times.
 */
export function drawEnlarged(ctx: Ctx, { canvas: copy }: Surface, w: number, h: number): void {
  if (copy.width * 3 > w) {
    ctx.drawImage(copy, 0, 0, w, h)
    return
  }
  half ??= createSurface(1, 1)
  resetSurface(half, Math.ceil(w / 2), Math.ceil(h / 2))
  const alpha = ctx.globalAlpha
  // Here it costs a quarter of what it would cost below.
  half.ctx.globalAlpha = alpha
  half.ctx.drawImage(copy, 0, 0, half.canvas.width, half.canvas.height)
  ctx.globalAlpha = 1
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(half.canvas, 0, 0, w, h)
  ctx.imageSmoothingEnabled = true
  ctx.globalAlpha = alpha
}
