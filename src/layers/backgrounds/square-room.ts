/*
 * Paints a room seen from the front, as a back wall and four side walls that join it to a rim
 * nearer the viewer. roomSpace supplies the geometry, the light and the strength of the corner
 * shadows. The back wall comes first, then the sides with their shading, then thin lines along the
 * edges. The front frame goes on last, so it lies over everything else.
 */
import { colorWithAlpha, shadeHexColor } from '#core/draw/colours'
import type { Ctx, Drawing } from '#core/draw/drawing'
import { withStops } from '#core/draw/gradient'
import { fillFront, roomSpace } from './room-space'

type Point = [x: number, y: number]

/**
 * One side of the room. The corners run around its outline, and light scales the brightness of its
 * colour.
 */
interface Wall {
  corners: Point[]
  colour: string
  light: number
  /** Where the wall is lightest, and where darkest. */
  shade: [from: Point, to: Point]
  /** The corner from which a shadow spreads, and where it ends. */
  corner: [from: Point, to: Point]
}

/**
 * A blurred outline, as seen from inside the rectangle. A blur costs by the area that it may touch, so each side
 * is drawn in a strip of its own.
 */
function strokeSoftly(ctx: Ctx, x: number, y: number, w: number, h: number): void {
  const blur = 8
  // Half the line plus three times the blur radius, beyond which a Gaussian blur is hardly
  // visible. A line of 4 gives 2 + 24 = 26 pixels. A smaller reach would show as a hard inner
  // edge.
  const reach = Math.ceil(ctx.lineWidth / 2 + 3 * blur)
  const [left, top, right, bottom] = [x, y, x + w, y + h].map(Math.round) as [number, number, number, number]
  // The upper and lower strips take in the corners, and the other two fit between them, so that no
  // strip overlaps another and darkens a place twice.
  const strips: [number, number, number, number][] = [
    [left, top, right, top + reach],
    [left, bottom - reach, right, bottom],
    [left, top + reach, left + reach, bottom - reach],
    [right - reach, top + reach, right, bottom - reach],
  ]
  for (const [fromX, fromY, toX, toY] of strips) {
    // Clips can only shrink, so each strip needs a state of its own; restoring it also removes the
    // filter.
    ctx.save()
    ctx.beginPath()
    ctx.rect(fromX, fromY, toX - fromX, toY - fromY)
    ctx.clip()
    ctx.filter = `blur(${blur}px)`
    // The whole outline is stroked each time. With just one side, the blur would fade out towards
    // the corners instead of running around them.
    ctx.strokeRect(x, y, w, h)
    ctx.restore()
  }
}

/** A box with a back wall, ceiling, floor and side walls behind an extruded frame. */
export const squareRoom: Drawing = (frame) => {
  const { ctx, w, h, colour } = frame
  const space = roomSpace(frame)
  const { rim, back, light, cornerShade } = space
  const [backW, backH] = [back.right - back.left, back.bottom - back.top]

  if (space.hasBackWall) {
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(
        w / 2 - 0.6 * backW * light.x,
        h / 2 - 0.6 * backH * light.y,
        w / 2 + 0.6 * backW * light.x,
        h / 2 + 0.6 * backH * light.y,
      ),
      [0, colour(3)],
      [0.6, shadeHexColor(colour(3), 0.88)],
      [1, colour(2)],
    )
    ctx.fillRect(back.left, back.top, backW, backH)
    // Shadows this weak would hardly be seen, so the costly blur is left out.
    if (cornerShade > 0.02) {
      ctx.strokeStyle = colorWithAlpha(shadeHexColor(colour(0), 0.6), 0.35 * cornerShade)
      ctx.lineWidth = Math.max(4, 0.03 * backW)
      strokeSoftly(ctx, back.left, back.top, backW, backH)
    }
  }

  // Both lists go clockwise from the upper left, so equal indices belong to the same edge in
  // depth. The walls and the lines at the end rely on this order.
  const rimCorners: Point[] = [
    [rim.left, rim.top],
    [rim.right, rim.top],
    [rim.right, rim.bottom],
    [rim.left, rim.bottom],
  ]
  const backCorners: Point[] = [
    [back.left, back.top],
    [back.right, back.top],
    [back.right, back.bottom],
    [back.left, back.bottom],
  ]
  /** The wall between two corners of the rim and the same two of the back wall. */
  const between = (a: number, b: number) =>
    [rimCorners[a], rimCorners[b], backCorners[b], backCorners[a]].filter((corner) => corner !== undefined)

  // Ceiling and floor react to light.y in opposite ways: at 0.5 the ceiling has 0.655 and the
  // floor 1.23. The lower limits keep a wall from turning black.
  const ceiling: Wall = {
    corners: between(0, 1),
    colour: colour(2),
    light: Math.max(0.32, 0.88 - 0.45 * light.y),
    shade: [
      [w / 2 + 0.25 * w * light.x, rim.top],
      [w / 2 - 0.25 * w * light.x, back.top],
    ],
    corner: [
      [rim.left, rim.top],
      [rim.left + 0.18 * w, back.top],
    ],
  }
  const floor: Wall = {
    corners: between(3, 2),
    colour: colour(3),
    light: Math.max(0.38, 1.02 + 0.42 * light.y),
    shade: [
      [w / 2 + 0.2 * w * light.x, rim.bottom],
      [w / 2, back.bottom],
    ],
    corner: [
      [rim.left, rim.bottom],
      [rim.left + 0.14 * w, back.bottom],
    ],
  }
  // The side walls do the same with light.x, the left one losing what the right one gains. Their
  // gradients run level, lightest at the back wall and darkest at the rim.
  const left: Wall = {
    corners: between(0, 3),
    colour: colour(1),
    light: Math.max(0.32, 0.85 - 0.45 * light.x),
    shade: [
      [back.left, h / 2],
      [rim.left, h / 2],
    ],
    corner: [
      [rim.left, rim.top],
      [back.left, rim.top + 0.22 * h],
    ],
  }
  const right: Wall = {
    corners: between(1, 2),
    colour: colour(2),
    light: Math.max(0.32, 0.92 + 0.45 * light.x),
    shade: [
      [back.right, h / 2],
      [rim.right, h / 2],
    ],
    corner: [
      [rim.right, rim.top],
      [back.right, rim.top + 0.22 * h],
    ],
  }
  for (const wall of [ceiling, floor, left, right]) {
    ctx.beginPath()
    for (const corner of wall.corners) ctx.lineTo(...corner)
    // The wall's light scales both ends: 0.85 gives a brightness of about 1.0 at the light end and
    // 0.49 at the dark one.
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(...wall.shade[0], ...wall.shade[1]),
      [0, shadeHexColor(wall.colour, 1.18 * wall.light)],
      [1, shadeHexColor(wall.colour, 0.58 * wall.light)],
    )
    ctx.fill()
    if (cornerShade > 0.02) {
      ctx.fillStyle = withStops(
        ctx.createLinearGradient(...wall.corner[0], ...wall.corner[1]),
        [0, `rgba(0,0,0,${0.42 * cornerShade})`],
        [1, 'transparent'],
      )
      // Filling keeps the current path, so the shadow falls on exactly the same wall.
      ctx.fill()
    }
  }
  ctx.strokeStyle = 'rgba(0,0,0,0.22)'
  ctx.lineWidth = 1.2
  ctx.strokeRect(back.left, back.top, backW, backH)
  ctx.beginPath()
  // Four separate lines, one from each corner of the rim to its partner on the back wall, trace
  // the edges where the side walls meet.
  for (const [i, corner] of rimCorners.entries()) {
    ctx.moveTo(...corner)
    ctx.lineTo(...(backCorners[i] ?? corner))
  }
  ctx.stroke()

  // A frame without noticeable thickness has no front to fill.
  if (space.thickness > 0.003) {
    const opening = new Path2D()
    opening.rect(rim.left, rim.top, rim.right - rim.left, rim.bottom - rim.top)
    fillFront(frame, space, opening, 0.95)
  }
}
