/** A point of a mesh, in pixels: where it lies in the picture, and which point of the texture lies there. */
export interface Knot {
  x: number
  y: number
  u: number
  v: number
}

/** What light makes of a colour: `gain` times as much, and `lift` more. */
export interface Light {
  gain: number
  lift: number
}

/** Lines along the sides: as wide as this part of the triangle, and moved so far towards white. */
interface Edges {
  width: number
  white: number
}

/** A texture as one number a pixel, the way image data holds it. */
export interface Texture {
  width: number
  height: number
  texels: Int32Array
}

type Three<T> = readonly [T, T, T]

// Where on a row a value that grows by `step` a pixel becomes positive, and where it ceases to be.
const entry = (value: number, step: number) =>
  step > 0 ? -value / step : step < 0 || value >= 0 ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY
const exit = (value: number, step: number) => (step < 0 ? -value / step : Number.POSITIVE_INFINITY)

/** Fills a triangle with its part of the texture. Texture and light count in 65536ths: whole numbers take half the time. */
export function fillTriangle(
  { data, width, height }: ImageData,
  { texels, width: across }: Texture,
  [a, b, c]: Three<Knot>,
  lights: Three<Light>,
  edges: Edges,
): void {
  const area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)
  if (area === 0) return
  /** A value that is known at the corners, at the first pixel of the picture and by how much it grows to the right and down. */
  const spread = (atA: number, atB: number, atC: number) => {
    const right = ((atB - atA) * (c.y - a.y) - (atC - atA) * (b.y - a.y)) / area
    const down = ((atC - atA) * (b.x - a.x) - (atB - atA) * (c.x - a.x)) / area
    return { first: atA + (0.5 - a.x) * right + (0.5 - a.y) * down, right, down }
  }
  const ofA = spread(1, 0, 0)
  const ofB = spread(0, 1, 0)
  const ofC = spread(0, 0, 1)
  const us = spread(65536 * a.u, 65536 * b.u, 65536 * c.u)
  const vs = spread(65536 * a.v, 65536 * b.v, 65536 * c.v)
  const gains = spread(65536 * lights[0].gain, 65536 * lights[1].gain, 65536 * lights[2].gain)
  const lifts = spread(65536 * lights[0].lift, 65536 * lights[1].lift, 65536 * lights[2].lift)

  const top = Math.max(0, Math.ceil(Math.min(a.y, b.y, c.y) - 0.5))
  const bottom = Math.min(height - 1, Math.floor(Math.max(a.y, b.y, c.y) - 0.5))
  for (let y = top; y <= bottom; y++) {
    const partA = ofA.first + y * ofA.down
    const partB = ofB.first + y * ofB.down
    const partC = ofC.first + y * ofC.down
    const from = (least: number) =>
      Math.max(entry(partA - least, ofA.right), entry(partB - least, ofB.right), entry(partC - least, ofC.right))
    const to = (least: number) =>
      Math.min(exit(partA - least, ofA.right), exit(partB - least, ofB.right), exit(partC - least, ofC.right))
    // Neighbours both fill a pixel right on their common side, or rounding would leave it open.
    const start = Math.max(0, Math.ceil(from(0) - 1e-6))
    const end = Math.min(width - 1, Math.floor(to(0) + 1e-6))
    const innerStart = from(edges.width)
    const innerEnd = to(edges.width)

    let u = (us.first + y * us.down + start * us.right) | 0
    let v = (vs.first + y * vs.down + start * vs.right) | 0
    let gain = (gains.first + y * gains.down + start * gains.right) | 0
    let lift = (lifts.first + y * lifts.down + start * lifts.right) | 0
    for (let x = start; x <= end; x++) {
      const at = (v >> 16) * across + (u >> 16)
      const upperLeft = texels[at] ?? 0
      const upperRight = texels[at + 1] ?? 0
      const lowerLeft = texels[at + across] ?? 0
      const lowerRight = texels[at + across + 1] ?? 0
      // How much each of the four counts, in 256ths.
      const right = (u >> 8) & 255
      const down = (v >> 8) & 255
      const both = (right * down) >> 8
      const p = 256 - right - down + both
      const q = right - both
      const r = down - both
      // Two channels in one number.
      const redBlue =
        Math.imul(upperLeft & 0xff00ff, p) +
        Math.imul(upperRight & 0xff00ff, q) +
        Math.imul(lowerLeft & 0xff00ff, r) +
        Math.imul(lowerRight & 0xff00ff, both)
      const greenAlpha =
        Math.imul((upperLeft >>> 8) & 0xff00ff, p) +
        Math.imul((upperRight >>> 8) & 0xff00ff, q) +
        Math.imul((lowerLeft >>> 8) & 0xff00ff, r) +
        Math.imul((lowerRight >>> 8) & 0xff00ff, both)
      const white = x < innerStart || x > innerEnd ? edges.white : 0
      const g = white ? gain * (1 - white) : gain
      const l = white ? lift * (1 - white) + 65536 * 255 * white : lift
      const pixel = 4 * (y * width + x)
      data[pixel] = (((redBlue >>> 8) & 255) * g + l) / 65536
      data[pixel + 1] = (((greenAlpha >>> 8) & 255) * g + l) / 65536
      data[pixel + 2] = ((redBlue >>> 24) * g + l) / 65536
      data[pixel + 3] = greenAlpha >>> 24
      u += us.right | 0
      v += vs.right | 0
      gain += gains.right | 0
      lift += lifts.right | 0
    }
  }
}
