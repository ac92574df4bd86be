/*
 * Each ring gets one radial gradient, and a pulsing core is laid over the middle last. The ring
 * geometry comes from reliefRings, while paintRings decides which strip of a ring is drawn and on
 * which context, so the callback must paint on the one it is handed.
 */
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { radians } from '#model/basics/arithmetic'
import { paintRings, reliefRings, ringPath } from './relief-rings'

/** Soft round waves with a bright core. */
export const sonicRipples: Drawing = (frame) => {
  const { ctx, layer, time, colour } = frame
  const rings = reliefRings(frame, 0.5)
  const { x, y, ringWidth } = rings
  const lightAngle = radians(layer.lightAngle ?? -65)
  const offset = 0.16 * ringWidth * (layer.reliefDepth ?? 1)
  const [litX, litY] = [x + offset * Math.cos(lightAngle), y + offset * Math.sin(lightAngle)]
  const core = ringWidth * (0.65 + 0.12 * Math.sin(4 * time))

  paintRings(ctx, rings, (on, position, from, to) => {
    const outer = position * ringWidth
    // Such a ring would vanish under the core: at a ring width of 100 the core's radius swings
    // between 53 and 77, so a ring at 50 is skipped.
    if (outer < core) return
    const inner = Math.max(0, outer - 1.08 * ringWidth)
    on.fillStyle = withStops(
      on.createRadialGradient(litX, litY, 0.85 * inner, x, y, outer),
      [0, colour(0)],
      [0.28, colour(1)],
      [0.56, colour(3)],
      [0.82, colour(2)],
      [1, colour(0)],
    )
    ringPath(on, rings, from, to)
    on.fill()
  })

  ctx.fillStyle = withStops(
    ctx.createRadialGradient(x - 0.15 * core, y - 0.15 * core, 0.06 * core, x, y, core),
    [0, colour(0)],
    [0.22, '#ffffff'],
    [0.6, colour(2)],
    [1, colour(0)],
  )
  ringPath(ctx, rings, 0, core)
  ctx.fill()
}
