import { farthestCorner } from '#draw/areas'
import type { LayerFrame } from '#draw/drawing'
import { elementCount } from '#layers/elements'
import { wrap } from '#model/arithmetic'

/** Concentric rings that travel outwards, from a centre that may lie outside the frame. */
export interface ReliefRings {
  x: number
  y: number
  ringWidth: number
  /** Outer radius of every ring in ring widths, the largest first. */
  positions: number[]
}

export function reliefRings({ w, h, layer, time, overscan }: LayerFrame, centreY: number): ReliefRings {
  const x = w * (layer.centerX ?? 0.5)
  const y = h * (layer.centerY ?? centreY)
  const count = Math.max(3, elementCount(layer.ringCount, 8))
  const ringWidth = (1.12 * farthestCorner({ x: 0, y: 0, w, h }, x, y)) / count
  const outermost = Math.ceil(farthestCorner(overscan, x, y) / ringWidth)
  const phase = wrap(0.55 * time, 1)
  return {
    x,
    y,
    ringWidth,
    positions: Array.from({ length: outermost + 1 }, (_, i) => outermost - i + phase),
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
