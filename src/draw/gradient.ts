import { clamp, radians } from '#model/basics/arithmetic'
import type { Rect } from './drawing'

/** The gradient with its colours: `withStops(ctx.createLinearGradient(…), [0, 'black'], [1, 'white'])`. */
export function withStops(gradient: CanvasGradient, ...stops: [at: number, colour: string][]): CanvasGradient {
  for (const [at, colour] of stops) gradient.addColorStop(at, colour)
  return gradient
}

/** A blend into a second colour. */
export interface Blend {
  to: string
  /** Degrees: 0 from left to right, 90 from top to bottom. */
  angle: number
  /** Where one colour gives way to the other, in percent of the way. */
  middle: number
}

/** The blend across a rectangle. */
export function makeLinearGradientFill(
  ctx: CanvasRenderingContext2D,
  { x, y, w, h }: Rect,
  from: string,
  { to, angle, middle }: Blend,
): CanvasGradient {
  const [centreX, centreY] = [x + w / 2, y + h / 2]
  const dx = 0.55 * w * Math.cos(radians(angle))
  const dy = 0.55 * h * Math.sin(radians(angle))
  const blend = withStops(ctx.createLinearGradient(centreX - dx, centreY - dy, centreX + dx, centreY + dy), [0, from])
  const at = clamp((middle || 50) / 100, 0.08, 0.92)
  // Before its middle the second colour is reached early; after it, the first one stays for longer.
  if (at <= 0.48) blend.addColorStop(1.4 * at, to)
  if (at >= 0.52) blend.addColorStop(Math.min(0.98, 0.5 + 1.4 * (at - 0.5)), from)
  return withStops(blend, [1, to])
}
