import { boundsOf } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { radians } from '#model/basics/arithmetic'
import type { Contour, Point } from './contours'

interface PrismLook {
  depth: number
  /** Degrees. */
  rotX: number
  rotY: number
  rotZ: number
  baseColour: string
  lightColour: string
  shadowColour: string
  /** Without caps the prism is a hollow frame of all its sides. */
  hasCaps: boolean
}

interface Corner {
  x: number
  y: number
  /** Larger is farther. */
  depth: number
}

/** Draws each contour as a prism around the middle of the frame; answers the area that they take. */
export function renderExtruded3DShape(
  ctx: Ctx,
  w: number,
  h: number,
  contours: readonly Contour[],
  look: PrismLook,
): Rect {
  const { baseColour, lightColour, shadowColour, hasCaps } = look
  const project = projection(w / 2, h / 2, look)
  const drawn: Corner[] = []

  for (const contour of contours) {
    const front = contour.map((point) => project(point, -look.depth / 2))
    const back = contour.map((point) => project(point, look.depth / 2))
    drawn.push(...front, ...back)
    const facing = area(front) < 0 ? -1 : 1

    const sides = contour.flatMap((point, k) => {
      const next = (k + 1) % contour.length
      const corners = [front[k], front[next], back[next], back[k]] as Corner[]
      if (hasCaps && turn(corners) * facing > 0) return []
      return { corners, depth: meanDepth(corners), light: lightOn(point, contour[next] ?? point) }
    })
    sides.sort((a, b) => b.depth - a.depth)

    for (const { corners, light } of sides) {
      const colour = light > 0.15 ? lightColour : light < -0.15 ? shadowColour : baseColour
      ctx.fillStyle = colour
      // Its own colour around a side closes the hairline that shows between neighbours.
      ctx.strokeStyle = hasCaps ? colour : lightColour
      ctx.lineWidth = hasCaps ? 1 : 1.2
      tracePolygon(ctx, corners)
      ctx.fill()
      ctx.stroke()
    }

    if (hasCaps) {
      const showsFront = meanDepth(front) <= meanDepth(back)
      ctx.fillStyle = showsFront ? baseColour : shadowColour
      ctx.strokeStyle = lightColour
      ctx.lineWidth = 1.5
      tracePolygon(ctx, showsFront ? front : back)
      ctx.fill()
      ctx.stroke()
    }
  }
  return boundsOf(drawn)
}

/** Turns a point about z, y and x in that order and looks at it from 950 pixels away. */
function projection(centreX: number, centreY: number, { rotX, rotY, rotZ }: PrismLook) {
  const [sinX, cosX] = sineAndCosine(rotX)
  const [sinY, cosY] = sineAndCosine(rotY)
  const [sinZ, cosZ] = sineAndCosine(rotZ)
  return ([x, y]: Point, z: number): Corner => {
    const x1 = x * cosZ - y * sinZ
    const y1 = x * sinZ + y * cosZ
    const x2 = x1 * cosY + z * sinY
    const z2 = z * cosY - x1 * sinY
    const y3 = y1 * cosX - z2 * sinX
    const depth = y1 * sinX + z2 * cosX
    const perspective = 950 / Math.max(120, 950 + depth)
    return { x: centreX + x2 * perspective, y: centreY + y3 * perspective, depth }
  }
}

const sineAndCosine = (degrees: number) => [Math.sin(radians(degrees)), Math.cos(radians(degrees))] as const

/** Light comes from the upper right of the shape itself and turns with it. */
function lightOn([x1, y1]: Point, [x2, y2]: Point): number {
  const length = Math.hypot(x2 - x1, y2 - y1) || 1
  return (0.65 * (y2 - y1) + 0.75 * (x2 - x1)) / length
}

const meanDepth = (corners: readonly Corner[]): number =>
  corners.reduce((sum, corner) => sum + corner.depth, 0) / corners.length

const area = (corners: readonly Corner[]): number =>
  corners.reduce((sum, corner, k) => {
    const next = corners[(k + 1) % corners.length] ?? corner
    return sum + corner.x * next.y - next.x * corner.y
  }, 0)

/** Which way a side turns on the screen. */
function turn([p0, p1, , p3]: readonly Corner[]): number {
  if (!p0 || !p1 || !p3) return 0
  return (p1.x - p0.x) * (p3.y - p0.y) - (p1.y - p0.y) * (p3.x - p0.x)
}

function tracePolygon(ctx: Ctx, corners: readonly Corner[]): void {
  ctx.beginPath()
  for (const { x, y } of corners) ctx.lineTo(x, y)
  ctx.closePath()
}
