import { resetSurface, type Surface } from './surface'

/** How much smaller a picture can be blurred without looking different. */
const reductionFor = (blur: number) => (blur >= 16 ? 8 : blur >= 8 ? 4 : blur >= 2 ? 2 : 1)

/**
 * Puts a blurred copy of the picture on the scratch surface, at a smaller size where the blur allows it:
 * without a graphics card that takes a fifth of the time. Draw the copy enlarged to the picture's size.
 * Further filters, such as a brightness, may follow the blur.
 */
export function blurredCopy(
  scratch: Surface,
  picture: HTMLCanvasElement,
  blur: number,
  filters = '',
): HTMLCanvasElement {
  const reduction = reductionFor(blur)
  const w = Math.max(1, Math.round(picture.width / reduction))
  const h = Math.max(1, Math.round(picture.height / reduction))
  resetSurface(scratch, w, h)
  const { canvas, ctx } = scratch
  // Thin lines would flicker when only every fourth pixel counts.
  ctx.imageSmoothingQuality = reduction > 2 ? 'medium' : 'low'
  ctx.filter = `blur(${blur / reduction}px) ${filters}`
  ctx.drawImage(picture, 0, 0, w, h)
  ctx.filter = 'none'
  return canvas
}
