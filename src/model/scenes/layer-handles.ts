import { clamp, or, toTwoDecimals } from '#model/basics/arithmetic'
import { turnTowards } from '#model/screens/drag'
import type { Layer } from './layer'

export type Corner = 'nw' | 'ne' | 'sw' | 'se'
export type Edge = 'n' | 's' | 'w' | 'e'

const LEAST_SCALE = 0.15
const MOST_SCALE = 3
/** Percent of the frame: a smaller box could not be caught. */
const SMALLEST = 6
/** What a crop leaves at least is the rest. */
const MOST_CROPPED = 0.85

/** Positions count in a frame of this size, whatever the master picture's. */
const FRAME = { width: 1280, height: 720 }

/** The layer's middle, in percent of the frame. */
export const anchorOf = ({ posX = 0, posY = 0 }: Readonly<Layer>) => ({
  x: 50 + (posX / FRAME.width) * 100,
  y: 50 + (posY / FRAME.height) * 100,
})

const scaleOf = ({ scale }: Readonly<Layer>) => Math.max(LEAST_SCALE, scale ?? 1)

const cropOf = ({ cropL = 0, cropR = 0, cropT = 0, cropB = 0 }: Readonly<Layer>): Record<Edge, number> => ({
  w: cropL,
  e: cropR,
  n: cropT,
  s: cropB,
})

/** How far each side of the whole layer is from the frame's, in parts of the frame. */
function insetsOf(layer: Readonly<Layer>): Record<Edge, number> {
  const { x, y } = anchorOf(layer)
  const half = scaleOf(layer) / 2
  return { w: x / 100 - half, e: 1 - x / 100 - half, n: y / 100 - half, s: 1 - y / 100 - half }
}

/** The same of what shows of it. A crop cuts the frame, wherever the layer stands there. */
function shownInsetsOf(layer: Readonly<Layer>): Record<Edge, number> {
  const [crop, whole] = [cropOf(layer), insetsOf(layer)]
  const shown = (edge: Edge) => (crop[edge] > 0 ? Math.max(crop[edge], whole[edge]) : whole[edge])
  return { w: shown('w'), e: shown('e'), n: shown('n'), s: shown('s') }
}

/** The box around a layer, in percent of the frame. */
export function layerBox(layer: Readonly<Layer>) {
  const { w, e, n, s } = shownInsetsOf(layer)
  return {
    left: 100 * w,
    top: 100 * n,
    width: Math.max(SMALLEST, 100 * (1 - w - e)),
    height: Math.max(SMALLEST, 100 * (1 - n - s)),
    isCropped: Object.values(cropOf(layer)).reduce((sum, each) => sum + each) > 0.005,
  }
}

/** Distances are parts of the frame as it is shown, counted from the press; the layer is the one that was pressed. */
export const moveLayerBy = ({ posX = 0, posY = 0 }: Readonly<Layer>, dx: number, dy: number): Partial<Layer> => ({
  posX: Math.round(posX + dx * FRAME.width),
  posY: Math.round(posY + dy * FRAME.height),
})

/** Outwards larger; the middle stays where it is. */
export function scaleLayerBy({ scale }: Readonly<Layer>, corner: Corner, dx: number, dy: number): Partial<Layer> {
  const outwards = (corner.includes('e') ? dx : -dx) + (corner.includes('s') ? dy : -dy)
  return { scale: clamp(toTwoDecimals(or(scale, 1) + 1.4 * outwards), LEAST_SCALE, MOST_SCALE) }
}

const toThreeDecimals = (value: number) => Math.round(value * 1000) / 1000

/** Each side that the handle stands on is cropped up to where it was drawn; back at the layer's own edge it is whole. */
export function cropLayerBy(layer: Readonly<Layer>, handle: Corner | Edge, dx: number, dy: number): Partial<Layer> {
  const [crop, whole, shown] = [cropOf(layer), insetsOf(layer), shownInsetsOf(layer)]
  const cropped = (edge: Edge, inwards: number, opposite: Edge) => {
    const inset = toThreeDecimals(shown[edge] + inwards)
    return inset <= whole[edge] ? 0 : clamp(inset, 0, Math.max(0, MOST_CROPPED - crop[opposite]))
  }
  return {
    ...(handle.includes('w') && { cropL: cropped('w', dx, 'e') }),
    ...(handle.includes('e') && { cropR: cropped('e', -dx, 'w') }),
    ...(handle.includes('n') && { cropT: cropped('n', dy, 's') }),
    ...(handle.includes('s') && { cropB: cropped('s', -dy, 'n') }),
  }
}

/** The turn whose knob points from the middle to the pointer: 0 above, 90 at the right, -90 at the left. */
export function turnLayerTowards(dx: number, dy: number, inSteps: boolean): Partial<Layer> {
  const degrees = turnTowards(dx, dy, inSteps)
  return { rotation: degrees > 180 ? degrees - 360 : degrees }
}
