/*
 * Paints the room from the back wall to the front frame, with a gradient on each surface. Two
 * boxes from roomSpace, the rim and the back, set the geometry, and the four walls are the strips
 * between their matching edges. The walls are described in a list that one loop paints. Without a
 * back wall the middle is left unfilled, so nothing has to be cut out afterwards.
 */
import { colorWithAlpha, shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { fillFront, roomSpace } from './room-space'
import { drawSoftOutline } from './soft-outline'

/**
 * Spread into createLinearGradient, so the order of the numbers counts.
 */
type Line = [fromX: number, fromY: number, toX: number, toY: number]
/**
 * Sides and levels are keys of both boxes, so one pair names a corner at the front and its partner
 * at the back.
 */
type Side = 'left' | 'right'
type Level = 'top' | 'bottom'

interface Wall {
  /** Two corners of the room: between them the wall runs from the front to the back. */
  from: [Side, Level]
  to: [Side, Level]
  colour: string
  light: number
  /** From where the wall is lightest to where it is darkest. */
  shade: Line
  /** From the corner in which a shadow lies to where it ends. */
  corner: Line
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
    if (cornerShade > 0.02 && backW > 0) {
      const shade = colorWithAlpha(shadeHexColor(colour(0), 0.6), 0.35 * cornerShade)
      // On 320 x 180 pixels with a depth of 0.46 the left edge at 73.6 and the width of 172.8
      // become 74 and 173. What sticks out through rounding is painted over by the walls.
      const area = { x: Math.round(back.left), y: Math.round(back.top), w: Math.ceil(backW), h: Math.ceil(backH) }
      drawSoftOutline(ctx, area, shade, Math.max(4, 0.03 * backW))
    }
  }

  // Ceiling and floor are lightest at the front, the side walls at the back. With light at 35
  // degrees the left wall gets 0.85 - 0.45 * 0.82 = 0.48 and the right one 1.29.
  const walls: Wall[] = [
    {
      from: ['left', 'top'],
      to: ['right', 'top'],
      colour: colour(2),
      light: Math.max(0.32, 0.88 - 0.45 * light.y),
      shade: [w / 2 + 0.25 * w * light.x, rim.top, w / 2 - 0.25 * w * light.x, back.top],
      corner: [rim.left, rim.top, rim.left + 0.18 * w, back.top],
    },
    {
      from: ['left', 'bottom'],
      to: ['right', 'bottom'],
      colour: colour(3),
      light: Math.max(0.38, 1.02 + 0.42 * light.y),
      shade: [w / 2 + 0.2 * w * light.x, rim.bottom, w / 2, back.bottom],
      corner: [rim.left, rim.bottom, rim.left + 0.14 * w, back.bottom],
    },
    {
      from: ['left', 'top'],
      to: ['left', 'bottom'],
      colour: colour(1),
      light: Math.max(0.32, 0.85 - 0.45 * light.x),
      shade: [back.left, h / 2, rim.left, h / 2],
      corner: [rim.left, rim.top, back.left, rim.top + 0.22 * h],
    },
    {
      from: ['right', 'top'],
      to: ['right', 'bottom'],
      colour: colour(2),
      light: Math.max(0.32, 0.92 + 0.45 * light.x),
      shade: [back.right, h / 2, rim.right, h / 2],
      corner: [rim.right, rim.top, back.right, rim.top + 0.22 * h],
    },
  ]
  for (const wall of walls) {
    ctx.beginPath()
    for (const [side, level] of [wall.from, wall.to]) ctx.lineTo(rim[side], rim[level])
    // Returns along the back in reverse; in the same order as the front the outline would cross
    // itself.
    for (const [side, level] of [wall.to, wall.from]) ctx.lineTo(back[side], back[level])
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(...wall.shade),
      [0, shadeHexColor(wall.colour, 1.18 * wall.light)],
      [1, shadeHexColor(wall.colour, 0.58 * wall.light)],
    )
    ctx.fill()
    if (cornerShade > 0.02) {
      ctx.fillStyle = withStops(
        ctx.createLinearGradient(...wall.corner),
        [0, `rgba(0,0,0,${0.42 * cornerShade})`],
        [1, 'transparent'],
      )
      ctx.fill()
    }
  }

  // These creases lie on the edges of the walls, which would paint over them if they were drawn
  // earlier.
  ctx.beginPath()
  ctx.rect(back.left, back.top, backW, backH)
  for (const side of ['left', 'right'] as const) {
    for (const level of ['top', 'bottom'] as const) {
      ctx.moveTo(rim[side], rim[level])
      ctx.lineTo(back[side], back[level])
    }
  }
  ctx.strokeStyle = 'rgba(0,0,0,0.22)'
  ctx.lineWidth = 1.2
  ctx.stroke()

  // At a width of 320 a thickness of 0.003 is less than one pixel; so thin a frame is left out,
  // along with its light outline.
  if (space.thickness > 0.003) {
    const opening = new Path2D()
    opening.rect(rim.left, rim.top, rim.right - rim.left, rim.bottom - rim.top)
    fillFront(frame, space, opening, 0.95)
  }
}
