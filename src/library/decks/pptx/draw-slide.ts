import type { Rect } from '#draw/drawing'
import type { Surface } from '#draw/surface'
import { slideSurface, withPicture } from '../slide-pictures'
import type { Archive } from './archive'
import { drawText } from './draw-text'
import { all, colourIn, first } from './xml'

const WIDTH = 1600
const LOWEST = 720

export interface Size {
  w: number
  h: number
}

/** What a slide consists of, and where the parts that it names are found. */
export interface SlideParts {
  slide: Document
  /** In the units of the file. */
  size: Size
  relations: ReadonlyMap<string, string>
  archive: Archive
}

const numberOf = (element: Element | undefined, name: string) =>
  Number.parseInt(element?.getAttribute(name) ?? '', 10) || 0

/** Where a shape or picture stands, or nothing for each part that only the slide's layout knows. */
function placeOf(element: Element, size: Size, { width, height }: HTMLCanvasElement) {
  const frame = first(element, 'a:xfrm')
  const [offset, extent] = [first(frame, 'a:off'), first(frame, 'a:ext')]
  const across = (from: Element, name: string) => (numberOf(from, name) / size.w) * width
  const down = (from: Element, name: string) => (numberOf(from, name) / size.h) * height
  return {
    ...(offset && { x: across(offset, 'x'), y: down(offset, 'y') }),
    ...(extent && { w: across(extent, 'cx'), h: down(extent, 'cy') }),
  }
}

/** Draws the picture that an element names, unless it is missing, damaged or none that the browser reads. */
async function drawPicture({ ctx }: Surface, parts: SlideParts, inside: Element | undefined, box: Rect): Promise<void> {
  const blip = first(inside, 'a:blip')
  const name = parts.relations.get(blip?.getAttribute('r:embed') ?? blip?.getAttribute('embed') ?? '')
  const bytes = await parts.archive.bytes(name).catch(() => undefined)
  if (bytes) await withPicture(new Blob([bytes]), (picture) => ctx.drawImage(picture, box.x, box.y, box.w, box.h))
}

/** Titles and texts that only the layout places stand one below the other. Answers where the next of them begins. */
function drawShape(surface: Surface, shape: Element, { size }: SlideParts, ground: string, free: number): number {
  const { canvas, ctx } = surface
  const { width, height } = canvas
  const place = placeOf(shape, size, canvas)
  const box = { x: 0.08 * width, y: free, w: 0.84 * width, h: 0.76 * height, ...place }
  const fill = [...(first(shape, 'p:spPr')?.children ?? [])].find(({ tagName }) => tagName.endsWith('solidFill'))
  const colour = colourIn(fill)
  if (colour) {
    ctx.fillStyle = colour
    ctx.fillRect(box.x, box.y, box.w, box.h)
  }
  const end = drawText(surface, box, all(first(shape, 'p:txBody'), 'a:p'), ground)
  return place.y === undefined ? end : free
}

/** The background, pictures and texts that stand in the slide itself, from below. */
export async function drawSlide(parts: SlideParts): Promise<HTMLCanvasElement> {
  const { slide, size } = parts
  const surface = slideSurface(WIDTH, Math.max(LOWEST, Math.round((WIDTH * size.h) / size.w)))
  const { canvas, ctx } = surface
  const whole = { x: 0, y: 0, w: canvas.width, h: canvas.height }
  const background = first(slide, 'p:bg')
  const ground = colourIn(background) ?? '#ffffff'
  ctx.fillStyle = '#ffffff'
  ctx.fillStyle = ground
  ctx.fillRect(0, 0, whole.w, whole.h)
  await drawPicture(surface, parts, background, whole)

  let free = 0.12 * whole.h
  for (const element of first(slide, 'p:spTree')?.children ?? []) {
    if (element.tagName.endsWith('pic')) {
      const { x = 0, y = 0, w, h } = placeOf(element, size, canvas)
      await drawPicture(surface, parts, element, { x, y, w: w || whole.w, h: h || whole.h })
    } else if (element.tagName.endsWith('sp')) {
      free = drawShape(surface, element, parts, ground, free)
    }
  }
  return canvas
}
