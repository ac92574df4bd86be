import type { Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { slideSurface, withPicture } from '../slide-pictures'
import { drawText } from './draw-text'
import type { Crop, Size, SlideContent, SlidePart } from './read-slide'

const WIDTH = 1600
const LOWEST = 720

/** The place in pixels. Where it has none, there is none here either. */
function pixelsOf({ place }: SlidePart, { width, height }: HTMLCanvasElement): Partial<Rect> {
  const sides = { x: width, y: height, w: width, h: height }
  return Object.fromEntries(
    Object.entries(place).map(([side, part]) => [side, part * sides[side as keyof typeof sides]]),
  )
}

const whole: Crop = { left: 0, top: 0, right: 0, bottom: 0 }

/** The part of the picture that shows. Answers whether there is one that the browser reads. */
async function drawPicture({ ctx }: Surface, file: Blob | undefined, box: Rect, crop = whole): Promise<boolean> {
  if (!file) return false
  const isDrawn = await withPicture(file, (picture) => {
    const { width, height } = picture
    const [left, top] = [crop.left * width, crop.top * height]
    const [right, bottom] = [(1 - crop.right) * width, (1 - crop.bottom) * height]
    if (right > left && bottom > top) {
      ctx.drawImage(picture, left, top, right - left, bottom - top, box.x, box.y, box.w, box.h)
    }
    return true
  })
  return isDrawn === true
}

type Shape = SlidePart & { kind: 'shape' }

/** From where to where texts go that only the layout places. */
interface Room {
  from: number
  to: number
}

/** Clear of the title, wherever that stands. */
function roomBeside(parts: readonly SlidePart[], { height }: HTMLCanvasElement): Room {
  const room = { from: 0.12 * height, to: 0.96 * height }
  for (const part of parts) {
    const { y, h = 0 } = part.place
    if (part.kind !== 'shape' || !part.isTitle || y === undefined) continue
    if (y + h / 2 < 0.6) room.from = Math.max(room.from, (y + h) * height)
    else room.to = Math.min(room.to, y * height)
  }
  return room
}

/** Titles and texts that only the layout places stand one below the other, in what is left of the room. */
function drawShape(surface: Surface, shape: Shape, ground: string, room: Room): void {
  const { canvas, ctx } = surface
  const { width, height } = canvas
  const place = pixelsOf(shape, canvas)
  const rest = Math.max(0.1 * height, room.to - room.from)
  const box = { x: 0.08 * width, y: room.from, w: 0.84 * width, h: rest, ...place }
  if (shape.fill) {
    ctx.fillStyle = shape.fill
    ctx.fillRect(box.x, box.y, box.w, box.h)
  }
  const end = drawText(surface, box, shape, ground)
  if (place.y === undefined) room.from = end
}

/** The background, pictures and texts that stand in the slide itself, from below, and whether that is all of it. */
export async function drawSlide({ ground = '#ffffff', picture, parts, isReduced }: SlideContent, size: Size) {
  const surface = slideSurface(WIDTH, Math.max(LOWEST, Math.round((WIDTH * size.h) / size.w)))
  const { canvas, ctx } = surface
  const frame = { x: 0, y: 0, w: canvas.width, h: canvas.height }
  ctx.fillStyle = '#ffffff'
  ctx.fillStyle = ground
  ctx.fillRect(0, 0, frame.w, frame.h)
  await drawPicture(surface, picture, frame)

  const room = roomBeside(parts, canvas)
  let isWhole = !isReduced
  for (const part of parts) {
    if (part.kind === 'shape') {
      drawShape(surface, part, ground, room)
    } else {
      const { x = 0, y = 0, w, h } = pixelsOf(part, canvas)
      const box = { x, y, w: w || frame.w, h: h || frame.h }
      if (!(await drawPicture(surface, part.picture, box, part.crop))) isWhole = false
    }
  }
  return { canvas, isWhole }
}
