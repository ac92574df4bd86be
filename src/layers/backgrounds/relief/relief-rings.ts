import type { LayerFrame } from '#core/draw/drawing'
import { wrap } from '#core/model/fallback'
import { elementCount } from '#layers/elements'

/** Concentric rings that travel outwards, from a centre that may lie outside the frame. */
export interface ReliefRings {
  x: number
  y: number
  ringWidth: number
  /** Outer radius of every ring in ring widths, the largest first. */
  positions: number[]
}

export function reliefRings({ w, h, layer, time }: LayerFrame, centreY: number): ReliefRings {
  const x = w * (layer.centerX ?? 0.5)
  const y = h * (layer.centerY ?? centreY)
  const count = Math.max(3, elementCount(layer.ringCount, 8))
  const farthestCorner = Math.hypot(Math.max(x, w - x), Math.max(y, h - y))
  const phase = wrap(0.55 * time, 1)
  return {
    x,
    y,
    ringWidth: (1.12 * farthestCorner) / count,
    positions: Array.from({ length: count + 1 }, (_, i) => count - i + phase),
  }
}

/** A flat ring, or a part of one, as the current path. Discs would cost many times as much: the next one hides nearly all. */
export function ringPath(
  { ctx }: LayerFrame,
  { x, y }: ReliefRings,
  inner: number,
  outer: number,
  from = 0,
  to = 2 * Math.PI,
): void {
  ctx.beginPath()
  ctx.arc(x, y, outer, from, to)
  if (inner > 0) ctx.arc(x, y, inner, to, from, true)
}
