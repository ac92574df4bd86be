import type { Ctx } from './drawing'

/** An offscreen picture with its drawing context. */
export interface Surface {
  canvas: HTMLCanvasElement
  ctx: Ctx
}

export function createSurface(w: number, h: number, options?: CanvasRenderingContext2DSettings): Surface {
  const canvas = document.createElement('canvas')
  canvas.width = w
  canvas.height = h
  const ctx = canvas.getContext('2d', options)
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  return { canvas, ctx }
}

/** Gives the surface this size and clears it, keeping its memory when the size is the same. */
export function resetSurface({ canvas, ctx }: Surface, w: number, h: number): void {
  if (canvas.width !== w || canvas.height !== h) {
    canvas.width = w
    canvas.height = h
  } else {
    ctx.reset()
  }
}

/** So many surfaces of one size rest before the first of them is used again. */
const RESTING = 4
/** Sizes nobody has asked for since so many others are forgotten. */
const SIZES = 24
const shelves = new Map<string, Surface[]>()

function shelfFor(w: number, h: number): Surface[] {
  const size = `${w}x${h}`
  const shelf = shelves.get(size) ?? []
  shelves.delete(size)
  shelves.set(size, shelf)
  const [oldest] = shelves.keys()
  if (shelves.size > SIZES && oldest) shelves.delete(oldest)
  return shelf
}

/**
 * A clear surface for one step of a drawing; give it back when the step is done. It then rests for a while:
 * writing to a canvas from which another has just copied makes the browser copy it first, which costs more than most steps.
 */
export function borrowSurface(w: number, h: number): Surface {
  const shelf = shelfFor(w, h)
  const rested = shelf.length >= RESTING ? shelf.shift() : undefined
  rested?.ctx.reset()
  return rested ?? createSurface(w, h)
}

export function giveBack(surface: Surface): void {
  shelfFor(surface.canvas.width, surface.canvas.height).push(surface)
}
