import type { LayerFrame } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { clamp } from '#model/basics/arithmetic'
import { meshSize } from './cloth-mesh'
import { clothShape } from './cloth-shape'
import { fillTriangle, type Knot, type Light, type Texture } from './fill-triangle'

type Picture = HTMLCanvasElement | HTMLImageElement
type Lit = Knot & { light?: Light }

/** Wider frames get the flag enlarged. */
const WIDEST = 960

const textures = new WeakMap<Picture, Texture[]>()

/**
 * The picture at about the size at which the cloth shows it in a frame of `w` to `h`.
 * Its rim is clear: that makes the edge of the cloth smooth.
 */
function textureOf(picture: Picture, w: number, h: number): Texture {
  const [width, height] = [Math.ceil(0.75 * w), Math.ceil(0.75 * h)]
  const known = textures.get(picture) ?? []
  const fitting = known.find((texture) => texture.width === width && texture.height === height)
  if (fitting) return fitting
  // Larger than need be, but there already.
  const surface = borrowSurface(w, h)
  surface.ctx.imageSmoothingQuality = 'medium'
  surface.ctx.drawImage(picture, 0, 0, width, height)
  const image = surface.ctx.getImageData(0, 0, width, height)
  giveBack(surface)
  for (let y = 0; y < height; y++) {
    const isRim = y === 0 || y === height - 1
    for (let x = 0; x < width; x += isRim ? 1 : width - 1) image.data[4 * (y * width + x) + 3] = 0
  }
  const texture = { width, height, texels: new Int32Array(image.data.buffer) }
  textures.set(picture, [...known, texture])
  return texture
}

/** Used again for every flag: new memory takes longer than painting. */
let memory = new ArrayBuffer(0)

function clearImage(width: number, height: number): ImageData {
  const size = 4 * width * height
  if (memory.byteLength < size) memory = new ArrayBuffer(size)
  return new ImageData(new Uint8ClampedArray(memory, 0, size).fill(0), width, height)
}

/** Cells from the outside towards the eye, so that a fold in front is painted over the cloth behind it. */
const towards = (eye: number, count: number): number[] =>
  Array.from({ length: count }, (_, i) => i).sort(
    (a, b) => Math.abs(b + 0.5 - eye * count) - Math.abs(a + 0.5 - eye * count),
  )

/** Paints the cloth with its light. Where the browser does the graphics card's work this takes a third of its time. */
export function paintCloth({ ctx, w, h, layer, time }: LayerFrame, picture: Picture): void {
  const size = Math.min(1, WIDEST / w)
  const [width, height] = [Math.round(w * size), Math.round(h * size)]
  const texture = textureOf(picture, width, height)
  const { columns, rows } = meshSize(layer)
  const { eye, placeAt, lightAt } = clothShape(layer, time)
  const isFaceted = layer.flatPolys !== false
  const edges = layer.showGrid ? { width: 0.035, white: 0.38 } : { width: 0.018, white: isFaceted ? 0.06 : 0 }

  const knotAt = (column: number, row: number): Lit => {
    const [u, v] = [column / columns, row / rows]
    const [x, y] = placeAt(u, v)
    return {
      x: (width + x * height) / 2,
      y: (height + y * height) / 2,
      // Short of the last texel, which has none beside it.
      u: u * (texture.width - 1.01),
      v: v * (texture.height - 1.01),
      light: isFaceted ? undefined : lightAt(u, v),
    }
  }
  const knots = Array.from({ length: rows + 1 }, (_, row) =>
    Array.from({ length: columns + 1 }, (_, column) => knotAt(column, row)),
  )

  const image = clearImage(width, height)
  const fill = (a?: Lit, b?: Lit, c?: Lit, ...centre: [column: number, row: number]) => {
    if (!a || !b || !c) return
    const light = lightAt(centre[0] / columns, centre[1] / rows)
    fillTriangle(image, texture, [a, b, c], [a.light ?? light, b.light ?? light, c.light ?? light], edges)
  }
  const columnsInOrder = towards(eye.u, columns)
  for (const row of towards(eye.v, rows)) {
    const [upper = [], lower = []] = [knots[row], knots[row + 1]]
    for (const column of columnsInOrder) {
      const next = column + 1
      fill(upper[column], upper[next], lower[column], column + 1 / 3, row + 1 / 3)
      fill(lower[next], lower[column], upper[next], column + 2 / 3, row + 2 / 3)
    }
  }

  const places = knots.flat()
  const reach = (values: number[], most: number) => {
    const from = clamp(Math.floor(Math.min(...values)), 0, most)
    return [from, clamp(Math.ceil(Math.max(...values)), from, most) - from] as const
  }
  const [left, across] = reach(
    places.map(({ x }) => x),
    width,
  )
  const [top, down] = reach(
    places.map(({ y }) => y),
    height,
  )
  if (!across || !down) return
  const small = borrowSurface(width, height)
  small.ctx.putImageData(image, 0, 0)
  ctx.drawImage(small.canvas, left, top, across, down, left / size, top / size, across / size, down / size)
  giveBack(small)
}
