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

/** The box around a layer, in percent of the frame. */
export function layerBox(layer: Readonly<Layer>) {
  const { cropL = 0, cropR = 0, cropT = 0, cropB = 0 } = layer
  const scale = scaleOf(layer)
  const anchor = anchorOf(layer)
  return {
    left: anchor.x + scale * 100 * (cropL - 0.5),
    top: anchor.y + scale * 100 * (cropT - 0.5),
    width: Math.max(SMALLEST, scale * 100 * (1 - cropL - cropR)),
    height: Math.max(SMALLEST, scale * 100 * (1 - cropT - cropB)),
    isCropped: cropL + cropR + cropT + cropB > 0.005,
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

/** Each side that the handle stands on is cropped by how far it was drawn into the layer. */
export function cropLayerBy(layer: Readonly<Layer>, handle: Corner | Edge, dx: number, dy: number): Partial<Layer> {
  const { cropL = 0, cropR = 0, cropT = 0, cropB = 0 } = layer
  const scale = scaleOf(layer)
  const cropped = (before: number, inwards: number, opposite: number) =>
    clamp(toThreeDecimals(before + inwards / scale), 0, Math.max(0, MOST_CROPPED - opposite))
  return {
    ...(handle.includes('w') && { cropL: cropped(cropL, dx, cropR) }),
    ...(handle.includes('e') && { cropR: cropped(cropR, -dx, cropL) }),
    ...(handle.includes('n') && { cropT: cropped(cropT, dy, cropB) }),
    ...(handle.includes('s') && { cropB: cropped(cropB, -dy, cropT) }),
  }
}

/** The turn whose knob points from the middle to the pointer: 0 above, 90 at the right, -90 at the left. */
export function turnLayerTowards(dx: number, dy: number, inSteps: boolean): Partial<Layer> {
  const degrees = turnTowards(dx, dy, inSteps)
  return { rotation: degrees > 180 ? degrees - 360 : degrees }
}
