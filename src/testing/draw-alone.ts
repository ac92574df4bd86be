import { getLayerColor, sampleColorRamp } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'

/** A layer with nothing but these fields. */
export const layerOf = (fields: Partial<Layer>): Layer => ({
  id: 'l1',
  cat: 'fondos',
  type: 'bg_solid',
  name: '',
  visible: true,
  ...fields,
})

interface Alone {
  w?: number
  h?: number
  time?: number
  palette?: readonly string[]
  intensity?: number
}

/** The pixels of one drawing on a clear surface, with nothing around it. */
export function drawAlone(drawing: Drawing, fields: Partial<Layer> = {}, alone: Alone = {}): ImageData {
  const { w = 320, h = 180, time = 1, palette = ['#000000', '#404040', '#808080', '#c0c0c0'], intensity = 1 } = alone
  const { ctx } = createSurface(w, h)
  const layer = layerOf({ type: 'bg_gradient', ...fields })
  drawing({
    ctx,
    w,
    h,
    layer,
    palette,
    time,
    intensity,
    overscan: { x: -0.6 * w, y: -0.6 * h, w: 2.2 * w, h: 2.2 * h },
    isStream: false,
    colour: (slot) => getLayerColor(layer, palette, slot),
    ramp: (position) => sampleColorRamp(layer, palette, position),
  })
  return ctx.getImageData(0, 0, w, h)
}

export const pixelAt = ({ data, width }: ImageData, x: number, y: number): number[] => {
  const start = 4 * (Math.round(y) * width + Math.round(x))
  return [...data.subarray(start, start + 4)]
}

/** How far two pictures are apart, in steps of 0 to 255: on average, and where they differ most. */
export function difference(a: ImageData, b: ImageData): { mean: number; most: number } {
  let sum = 0
  let most = 0
  a.data.forEach((value, i) => {
    const apart = Math.abs(value - (b.data[i] ?? 0))
    sum += apart
    most = Math.max(most, apart)
  })
  return { mean: sum / a.data.length, most }
}

/** The edges left, top, right and bottom of all pixels that are painted, or of those that `counts` picks. */
export function paintedBounds(
  { data, width, height }: ImageData,
  counts = (_r: number, _g: number, _b: number, a: number) => a > 127,
): number[] {
  const bounds = [width, height, 0, 0]
  for (let i = 0; i < data.length; i += 4) {
    const [r = 0, g = 0, b = 0, a = 0] = data.subarray(i, i + 4)
    if (!counts(r, g, b, a)) continue
    const x = (i / 4) % width
    const y = Math.floor(i / 4 / width)
    bounds[0] = Math.min(bounds[0] ?? x, x)
    bounds[1] = Math.min(bounds[1] ?? y, y)
    bounds[2] = Math.max(bounds[2] ?? x, x + 1)
    bounds[3] = Math.max(bounds[3] ?? y, y + 1)
  }
  return bounds
}
