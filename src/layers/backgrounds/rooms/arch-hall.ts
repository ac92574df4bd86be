/*
 * Joins two arches, a large one at the front and a smaller one at the back, with a floor, side
 * walls and a vault of flat strips. The edges, the light and the corner shading come from
 * roomSpace. The end is painted or cut out after these surfaces, and the creases follow on top.
 * The front comes last because it covers what lies outside the front arch.
 */
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { fillFront, roomSpace } from './room-space'

const vaultParts = 36

/** An opening with a round top: from the floor up to where the arch springs, and over. */
const archPath = (middle: number, radius: number, spring: number, floor: number) => {
  const path = new Path2D()
  path.moveTo(middle - radius, floor)
  path.lineTo(middle - radius, spring)
  path.arc(middle, spring, radius, Math.PI, 2 * Math.PI)
  path.lineTo(middle + radius, floor)
  path.closePath()
  return path
}

/** A hall with a barrel vault that runs back to an arched opening. */
export const archHall: Drawing = (frame) => {
  const { ctx, w, h, colour } = frame
  const space = roomSpace(frame)
  const { rim, back, light, cornerShade } = space
  const middle = w / 2

  // On 320 x 180 pixels with a thickness of 0.05 the rim is 288 x 162, so the height decides: the
  // radius is 77.8 and the arch springs at 93.2, with its top 6.5 below the rim.
  const radius = Math.min(0.46 * (rim.right - rim.left), 0.48 * (rim.bottom - rim.top))
  const floor = rim.bottom
  const spring = rim.top + radius + 0.04 * (rim.bottom - rim.top)
  const [left, right] = [middle - radius, middle + radius]

  const shrink = Math.max(0.28, 1 - 0.85 * space.depth)
  const backRadius = shrink * radius
  const backFloor = back.top + 0.92 * (back.bottom - back.top)
  // Moves the spring line towards half the height by the same factor as the radius, so the whole
  // vault runs towards one point in the middle of the picture.
  const backSpring = h / 2 - (h / 2 - spring) * shrink
  const [backLeft, backRight] = [middle - backRadius, middle + backRadius]

  const fillPart = (style: string | CanvasGradient, ...corners: [x: number, y: number][]) => {
    ctx.fillStyle = style
    ctx.beginPath()
    for (const corner of corners) ctx.lineTo(...corner)
    ctx.closePath()
    ctx.fill()
  }

  ctx.fillStyle = shadeHexColor(colour(0), 0.8)
  ctx.fillRect(0, 0, w, h)

  const floorLight = Math.max(0.38, 1 + 0.42 * light.y)
  const floorShade = withStops(
    ctx.createLinearGradient(middle + 0.25 * w * light.x, floor, middle, backFloor),
    [0, shadeHexColor(colour(3), 1.12 * floorLight)],
    [1, shadeHexColor(colour(2), 0.65 * floorLight)],
  )
  fillPart(floorShade, [left, floor], [right, floor], [backRight, backFloor], [backLeft, backFloor])
  if (cornerShade > 0.02) {
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(0, backFloor, 0, floor),
      [0, `rgba(0,0,0,${0.38 * cornerShade})`],
      [0.5, 'transparent'],
    )
    // Fills the path that fillPart left behind, so no other path may be begun between the two.
    ctx.fill()
  }

  const sides = [
    { from: left, to: backLeft, wall: colour(1), wallLight: Math.max(0.32, 0.86 - 0.45 * light.x) },
    { from: right, to: backRight, wall: colour(2), wallLight: Math.max(0.32, 0.92 + 0.45 * light.x) },
  ]
  for (const { from, to, wall, wallLight } of sides) {
    const shade = withStops(
      ctx.createLinearGradient(from, 0, to, 0),
      [0, shadeHexColor(wall, 1.15 * wallLight)],
      [1, shadeHexColor(wall, 0.58 * wallLight)],
    )
    fillPart(shade, [from, floor], [from, spring], [to, backSpring], [to, backFloor])
  }

  ctx.lineWidth = 0.8
  for (let part = 0; part < vaultParts; part++) {
    // Angles from half a turn to a full one go over the top, as y grows downwards; each strip
    // spans 5 degrees.
    const from = Math.PI * (1 + part / vaultParts)
    const to = Math.PI * (1 + (part + 1) / vaultParts)
    const facing = (from + to) / 2
    // The light has length 1, so this runs from 0.34, on the side that the light's direction
    // points to, up to 1.3 on the opposite one.
    const brightness = 0.82 - 0.48 * (Math.cos(facing) * light.x + Math.sin(facing) * light.y)
    const shade = shadeHexColor(colour(2), Math.max(0.28, brightness))
    fillPart(
      shade,
      [middle + radius * Math.cos(from), spring + radius * Math.sin(from)],
      [middle + radius * Math.cos(to), spring + radius * Math.sin(to)],
      [middle + backRadius * Math.cos(to), backSpring + backRadius * Math.sin(to)],
      [middle + backRadius * Math.cos(from), backSpring + backRadius * Math.sin(from)],
    )
    // Closes the seam to the next part.
    ctx.strokeStyle = shade
    ctx.stroke()
  }

  const backOpening = archPath(middle, backRadius, backSpring, backFloor)
  if (space.hasBackWall) {
    const centre = (backSpring + backFloor) / 2
    // Direction and half length of the gradient. The stretch keeps it at 0.6 radii or more: a
    // slope of 0.4 radii is stretched by 1.5.
    const [slopeX, slopeY] = [backRadius * (1 + light.x), backFloor - centre + backRadius * light.y]
    // Light from the left would squeeze the colours into a line.
    const stretch = Math.max(1, (0.6 * backRadius) / Math.hypot(slopeX, slopeY))
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(
        middle - slopeX * stretch,
        centre - slopeY * stretch,
        middle + slopeX * stretch,
        centre + slopeY * stretch,
      ),
      [0, colour(3)],
      [0.55, colour(2)],
      [1, colour(1)],
    )
    ctx.fill(backOpening)
  } else {
    // Takes paint away by the alpha of the fill, whatever its colour. The mode must go back to
    // normal before the creases and the front are drawn, or they would erase as well.
    ctx.globalCompositeOperation = 'destination-out'
    ctx.fill(backOpening)
    ctx.globalCompositeOperation = 'source-over'
  }

  const creases = new Path2D(backOpening)
  creases.moveTo(left, floor)
  creases.lineTo(backLeft, backFloor)
  creases.moveTo(right, floor)
  creases.lineTo(backRight, backFloor)
  ctx.strokeStyle = `rgba(0,0,0,${0.25 + 0.35 * cornerShade})`
  ctx.lineWidth = 1.6
  ctx.stroke(creases)

  fillFront(frame, space, archPath(middle, radius, spring, floor), 0.94)
}
