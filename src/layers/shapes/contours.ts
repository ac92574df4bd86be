/*
 * Keeps the outlines of simple shapes as polygons of size 1, and scales them by name to the size
 * asked for. A shape may consist of several contours, which stay separate both as points and in
 * the path that pathOf builds. Points lie around the origin with y downwards; pathOf adds the
 * centre.
 */
import { or } from '#model/basics/arithmetic'

export type Point = readonly [x: number, y: number]
/** A closed polygon, clockwise on the screen. */
export type Contour = readonly Point[]

const rectangle = (halfWidth: number, halfHeight: number, centreX = 0): Contour => [
  [centreX - halfWidth, -halfHeight],
  [centreX + halfWidth, -halfHeight],
  [centreX + halfWidth, halfHeight],
  [centreX - halfWidth, halfHeight],
]

/**
 * Both ends are included, so a full turn repeats its first point, which the circle cuts off.
 * Growing angles run clockwise, as y points down: from pi to 2 pi the arch passes its top at -0.14
 * - 0.38 = -0.52.
 */
const arc = (steps: number, from: number, to: number, radius: number, centreY = 0): Contour =>
  Array.from({ length: steps + 1 }, (_, k) => {
    const angle = from + ((to - from) * k) / steps
    return [radius * Math.cos(angle), centreY + radius * Math.sin(angle)]
  })

/** The shapes at size 1 around their middle. */
const unitShapes: Record<string, readonly Contour[]> = {
  cross: [
    [
      [-0.085, -0.56],
      [0.085, -0.56],
      [0.085, -0.24],
      [0.36, -0.24],
      [0.36, -0.07],
      [0.085, -0.07],
      [0.085, 0.56],
      [-0.085, 0.56],
      [-0.085, -0.07],
      [-0.36, -0.07],
      [-0.36, -0.24],
      [-0.085, -0.24],
    ],
  ],
  arch: [[[-0.38, 0.52], ...arc(24, Math.PI, 2 * Math.PI, 0.38, -0.14), [0.38, 0.52]]],
  circle: [arc(36, 0, 2 * Math.PI, 0.46).slice(0, -1)],
  diamond: [
    [
      [0, -0.48],
      [0.48, 0],
      [0, 0.48],
      [-0.48, 0],
    ],
  ],
  square: [rectangle(0.48, 0.48)],
  three_rects: [-0.32, 0, 0.32].map((x) => rectangle(0.11, 0.45, x)),
  diag_bars: [-0.26, 0, 0.26].map((x) => [
    [x - 0.08, -0.45],
    [x + 0.08, -0.45],
    [x - 0.02, 0.45],
    [x - 0.18, 0.45],
  ]),
}
const frame = [rectangle(0.56, 0.36)]

/** The outline of a shape around the origin. Every unknown name is a frame. */
export const getShapePolygonContours = (shapeType: string | undefined, size: number): Contour[] =>
  (unitShapes[or(shapeType, 'cross')] ?? frame).map((contour) => contour.map(([x, y]) => [x * size, y * size]))

export function pathOf(contours: readonly Contour[], centreX: number, centreY: number): Path2D {
  const path = new Path2D()
  for (const contour of contours) {
    contour.forEach(([x, y], k) => {
      // Each contour starts afresh, or a line would join it to the one before.
      if (k === 0) path.moveTo(centreX + x, centreY + y)
      else path.lineTo(centreX + x, centreY + y)
    })
    path.closePath()
  }
  return path
}
