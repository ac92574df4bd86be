import type { Ctx } from '#core/draw/drawing'
import { withStops } from '#core/draw/gradient'
import { keptDrawing } from '#core/draw/kept-drawings'

export interface Point {
  x: number
  y: number
}

/** One streak of light. */
export interface Streak {
  tail: Point
  /** What a curved streak bends towards. */
  bend?: Point
  head: Point
  width: number
  strength: number
}

/** The colours from tail to head; the tail's end is clear. */
type Light = [at: number, colour: string][]

function stroke(ctx: Ctx, { tail, bend = tail, head, width }: Omit<Streak, 'strength'>, light: Light): void {
  ctx.strokeStyle = withStops(ctx.createLinearGradient(tail.x, tail.y, head.x, head.y), [0, 'transparent'], ...light)
  ctx.lineWidth = width
  ctx.lineCap = 'round'
  ctx.beginPath()
  ctx.moveTo(tail.x, tail.y)
  ctx.quadraticCurveTo(bend.x, bend.y, head.x, head.y)
  ctx.stroke()
}

/** Draws upright streaks as kept pictures of about their size: that takes a third of the time of a stroke with a gradient. */
export function drawStreak(ctx: Ctx, streak: Streak, light: Light): void {
  const { tail, bend, head, width } = streak
  if (tail.x !== head.x || (bend && bend.x !== head.x)) {
    stroke(ctx, streak, light)
    return
  }
  const length = head.y - tail.y
  const keptWidth = Math.ceil(width)
  const keptLength = 16 * Math.ceil(length / 16)
  const picture = keptDrawing(`streak ${light}`, keptWidth, keptLength + keptWidth, (on) => {
    const x = keptWidth / 2
    stroke(on, { tail: { x, y: x }, head: { x, y: x + keptLength }, width: keptWidth }, light)
  })
  ctx.drawImage(picture, tail.x - width / 2, tail.y - width / 2, width, length + width)
}
