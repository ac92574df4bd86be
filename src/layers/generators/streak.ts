import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { keptDrawing } from '#draw/kept-drawings'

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
  const { tail, bend = tail, head, width } = streak
  const isUpright = tail.x === head.x && bend.x === head.x
  if (!isUpright || tail.y > head.y || bend.y > head.y) {
    stroke(ctx, streak, light)
    return
  }
  const length = head.y - tail.y
  const keptWidth = Math.ceil(width)
  const keptLength = 16 * Math.ceil(length / 16)
  // A clear pixel around the streak keeps its edges where they are: the browser moves those of a picture to whole pixels.
  const w = keptWidth + 2
  const h = keptLength + keptWidth + 2
  const picture = keptDrawing(`streak ${light}`, w, h, (on) => {
    stroke(on, { tail: { x: w / 2, y: w / 2 }, head: { x: w / 2, y: h - w / 2 }, width: keptWidth }, light)
  })
  const [scaleX, scaleY] = [width / keptWidth, (length + width) / (keptLength + keptWidth)]
  ctx.drawImage(picture, tail.x - (scaleX * w) / 2, (tail.y + head.y - scaleY * h) / 2, scaleX * w, scaleY * h)
}
