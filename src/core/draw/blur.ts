import type { Ctx } from './drawing'
import { createSurface, resetSurface, type Surface } from './surface'

/** How much smaller a picture can be blurred without looking different. */
const reductionFor = (blur: number) => (blur >= 16 ? 8 : blur >= 8 ? 4 : 2)

/** Gives the surface a reduced size and a frame of w to h to draw in. */
function beginReduced(scratch: Surface, w: number, h: number, reduction: number): Ctx {
  const { canvas, ctx } = scratch
  resetSurface(scratch, Math.max(1, Math.round(w / reduction)), Math.max(1, Math.round(h / reduction)))
  ctx.scale(canvas.width / w, canvas.height / h)
  // Thin lines would flicker when only every fourth pixel counts.
  ctx.imageSmoothingQuality = reduction > 2 ? 'medium' : 'low'
  return ctx
}

/**
 * Paints something blurred, at a smaller size: without a graphics card that takes a fifth of the time.
 * `paint` works in a frame of w to h and draws once, since every single shape would be blurred anew.
 * Further filters, such as a brightness, may follow the blur. Draw the answered picture enlarged.
 */
export function paintBlurred(
  scratch: Surface,
  w: number,
  h: number,
  blur: number,
  filters: string,
  paint: (ctx: Ctx) => void,
  reduction = reductionFor(blur),
): HTMLCanvasElement {
  const ctx = beginReduced(scratch, w, h, reduction)
  // Reducing and enlarging alone soften by half a reduced pixel.
  const blurLeft = Math.sqrt(Math.max(0, (blur / reduction) ** 2 - 0.25))
  ctx.save()
  ctx.filter = [blurLeft > 0.2 && `blur(${blurLeft}px)`, filters].filter(Boolean).join(' ') || 'none'
  paint(ctx)
  ctx.restore()
  ctx.resetTransform()
  return scratch.canvas
}

export const blurredCopy = (scratch: Surface, picture: HTMLCanvasElement, blur: number, filters = '') =>
  paintBlurred(scratch, picture.width, picture.height, blur, filters, (ctx) => ctx.drawImage(picture, 0, 0))

let withEdges: Surface | undefined

/**
 * Blurs the frame that lies in the middle of a picture, with a margin around it. Where the margin is empty
 * the frame goes on beyond its edge; it would darken there otherwise.
 */
export function blurredFrame(scratch: Surface, picture: HTMLCanvasElement, margin: number, blur: number) {
  const w = picture.width - 2 * margin
  const h = picture.height - 2 * margin
  const reach = Math.ceil(3 * blur)
  const [wide, high] = [w + 2 * reach, h + 2 * reach]
  withEdges ??= createSurface(1, 1)
  const { canvas } = withEdges
  const ctx = beginReduced(withEdges, wide, high, reductionFor(blur))
  ctx.drawImage(picture, reach - margin, reach - margin)
  ctx.rect(0, 0, wide, high)
  ctx.rect(reach, reach, w, h)
  ctx.clip('evenodd')
  ctx.globalCompositeOperation = 'destination-over'
  const [unitX, unitY] = [canvas.width / wide, canvas.height / high]
  ctx.drawImage(canvas, reach * unitX, reach * unitY, w * unitX, h * unitY, 0, 0, wide, high)

  return paintBlurred(scratch, w, h, blur, '', (on) => on.drawImage(canvas, -reach, -reach, wide, high))
}

let half: Surface | undefined

/**
 * Draws a blurred copy over the frame. Smoothing is dear by the pixel, so a strongly reduced copy
 * is smoothed up to half the size only; from there on every pixel counts four times.
 */
export function drawEnlarged(ctx: Ctx, copy: HTMLCanvasElement, w: number, h: number): void {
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
