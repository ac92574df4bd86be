import type { Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { slideSurface, withPicture } from '../slide-pictures'
import { drawText } from './draw-text'
import type { Size, SlideContent, SlidePart } from './read-slide'

const WIDTH = 1600
const LOWEST = 720

/** The place in pixels. Where it has none, there is none here either. */
function pixelsOf({ place }: SlidePart, { width, height }: HTMLCanvasElement): Partial<Rect> {
  const sides = { x: width, y: height, w: width, h: height }
  return Object.fromEntries(
    Object.entries(place).map(([side, part]) => [side, part * sides[side as keyof typeof sides]]),
  )
}

/** Unless it is missing, damaged or none that the browser reads. */
async function drawPicture({ ctx }: Surface, file: Blob | undefined, box: Rect): Promise<void> {
  if (file) await withPicture(file, (picture) => ctx.drawImage(picture, box.x, box.y, box.w, box.h))
}

/** Titles and texts that only the layout places stand one below the other. Answers where the next of them begins. */
function drawShape(surface: Surface, shape: SlidePart & { kind: 'shape' }, ground: string, free: number): number {
  const { canvas, ctx } = surface
  const { width, height } = canvas
  const place = pixelsOf(shape, canvas)
  const box = { x: 0.08 * width, y: free, w: 0.84 * width, h: 0.76 * height, ...place }
  if (shape.fill) {
    ctx.fillStyle = shape.fill
    ctx.fillRect(box.x, box.y, box.w, box.h)
  }
  const end = drawText(surface, box, shape.text, ground)
  return place.y === undefined ? end : free
}

/** The background, pictures and texts that stand in the slide itself, from below. */
export async function drawSlide({ ground = '#ffffff', picture, parts }: SlideContent, size: Size) {
  const surface = slideSurface(WIDTH, Math.max(LOWEST, Math.round((WIDTH * size.h) / size.w)))
  const { canvas, ctx } = surface
  const whole = { x: 0, y: 0, w: canvas.width, h: canvas.height }
  ctx.fillStyle = '#ffffff'
  ctx.fillStyle = ground
  ctx.fillRect(0, 0, whole.w, whole.h)
  await drawPicture(surface, picture, whole)

  let free = 0.12 * whole.h
  for (const part of parts) {
    if (part.kind === 'shape') {
      free = drawShape(surface, part, ground, free)
    } else {
      const { x = 0, y = 0, w, h } = pixelsOf(part, canvas)
      await drawPicture(surface, part.picture, { x, y, w: w || whole.w, h: h || whole.h })
    }
  }
  return canvas
}
