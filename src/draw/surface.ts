import type { Ctx } from './drawing'
import { watchForLoss } from './lost-canvases'

/** An offscreen picture with its drawing context. */
export interface Surface {
  canvas: HTMLCanvasElement
  ctx: Ctx
}

export function createSurface(w: number, h: number, options?: CanvasRenderingContext2DSettings): Surface {
  const canvas = document.createElement('canvas')
  canvas.width = w
  canvas.height = h
  watchForLoss(canvas)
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

/** So many surfaces of one size rest before the first of them is used again: as many as the layers of a scene need until they are drawn. */
const RESTING = 3

let room = 32_000_000

/** How many pixels are kept for later frames: about 130 MB, and more for large displays. */
export const roomForPixels = (): number => room

/** Makes sure that a frame of this size finds again what the last one used: made anew, it would take six times as long. */
export function makeRoomFor(w: number, h: number): void {
  room = Math.max(room, 24 * w * h)
}

/** Resting surfaces by size, the size used last at the end. */
const shelves = new Map<string, Surface[]>()
let resting = 0

export const pixelsOf = ({ width, height }: HTMLCanvasElement): number => width * height

function shelfFor(w: number, h: number): Surface[] {
  const size = `${w}x${h}`
  const shelf = shelves.get(size) ?? []
  shelves.delete(size)
  shelves.set(size, shelf)
  return shelf
}

/**
 * A clear surface for one step of a drawing; give it back when the step is done. It then rests for a while:
 * writing to a canvas from which another has just copied makes the browser copy it first, which costs more than most steps.
 */
export function borrowSurface(w: number, h: number): Surface {
  const shelf = shelfFor(w, h)
  const rested = shelf.length >= RESTING ? shelf.shift() : undefined
  if (!rested) return createSurface(w, h)
  resting -= pixelsOf(rested.canvas)
  rested.ctx.reset()
  return rested
}

export function giveBack({ canvas, ctx }: Surface): void {
  const own = shelfFor(canvas.width, canvas.height)
  // Whatever else a drawing noted with its surface must not reach the next one.
  own.push({ canvas, ctx })
  resting += pixelsOf(canvas)
  for (const [size, shelf] of shelves) {
    if (resting <= room || shelf === own) break
    shelves.delete(size)
    for (const forgotten of shelf) resting -= pixelsOf(forgotten.canvas)
  }
}

type Size = readonly [w: number, h: number]

/** Sizes of which surfaces are still to be made. */
let due: Size[] = []
let frameSize: Size | undefined

/** Sees to it that the surfaces are there that scenes of a new size will ask for: `prepareNextSurface` makes them. */
export function prepareSurfaces(w: number, h: number): void {
  makeRoomFor(w, h)
  frameSize = [w, h]
  const reduced = (by: number, more = 0): Size => [Math.round(w / by) + more, Math.round(h / by) + more]
  // Lights are blurred at an eighth of the size, most layers at one of the others, with a rim around them.
  const forBlurs = [8, 6.25, 3 / 1.12].flatMap((by) => [
    ...Array(4).fill(reduced(by)),
    ...Array(4).fill(reduced(by, 24)),
  ])
  const forTexts = [...Array(7).fill([w, h / 2]), ...Array(5).fill([w, h / 4])]
  // Those of a former size would keep the window waiting for nothing.
  due = [
    ...Array(11).fill([w, h]),
    ...forTexts,
    ...Array(5).fill(reduced(2)),
    ...Array(4).fill(reduced(4)),
    ...forBlurs,
  ]
}

/** The same for the pictures of films: one that runs, the one that follows it, and what each of them is copied to. */
export function prepareForFilms(w: number, h: number): void {
  const isFrameSize = frameSize?.[0] === w && frameSize[1] === h
  due.push(...Array(isFrameSize ? 4 : 2 + RESTING).fill([w, h]))
}

/** Until somebody looks, the browser only notes what to draw. */
export function drawNow({ canvas }: Surface): void {
  const { ctx } = createSurface(1, 1)
  ctx.drawImage(canvas, 0, 0)
  ctx.getImageData(0, 0, 1, 1)
}

/** Frames since surfaces of the frame's size ran short. */
let shortFor = 0

/** A scene that is taken keeps up to four pictures of its layers, each on a surface that rested until then. */
function missingSize(): Size | undefined {
  const resting = frameSize && shelves.get(frameSize.join('x'))
  shortFor = resting && resting.length < RESTING + 4 ? shortFor + 1 : 0
  // The first frames of a scene are the dearest.
  return shortFor > 10 ? frameSize : undefined
}

/**
 * To be called after each frame. The system hands out memory slowly and only when it is first used: in the middle of a take
 * each surface would stop the picture for a frame, and all of them at once keep the hall in the dark for a second.
 * Answers whether there was one to make.
 */
export function prepareNextSurface(): boolean {
  const [w, h] = due.shift() ?? missingSize() ?? []
  if (!w || !h) return false
  const surface = createSurface(w, h)
  surface.ctx.fillRect(0, 0, w, h)
  drawNow(surface)
  giveBack(surface)
  return true
}
