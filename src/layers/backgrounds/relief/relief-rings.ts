import { farthestCorner } from '#draw/areas'
import type { Ctx, LayerFrame } from '#draw/drawing'
import { elementCount } from '#layers/elements'
import { paintSoftly } from '#layers/soft-light'
import { visibleArea } from '#layers/visible-area'
import { wrap } from '#model/basics/arithmetic'

/** Concentric rings that travel outwards, from a centre that may lie outside the frame. */
interface ReliefRings {
  x: number
  y: number
  ringWidth: number
  /** Outer radius of every ring in ring widths, the largest first. */
  positions: number[]
}

export function reliefRings({ ctx, w, h, layer, time, overscan }: LayerFrame, centreY: number): ReliefRings {
  const x = w * (layer.centerX ?? 0.5)
  const y = h * (layer.centerY ?? centreY)
  const count = Math.max(3, elementCount(layer.ringCount, 8))
  const ringWidth = (1.12 * farthestCorner({ x: 0, y: 0, w, h }, x, y)) / count
  const reach = Math.min(farthestCorner(overscan, x, y), farthestCorner(visibleArea(ctx), x, y))
  const outermost = Math.ceil(reach / ringWidth)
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
  ctx: Ctx,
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

/** Rings narrower than this, in pixels, are painted as they are. */
const SOFT_FROM = 50

/** Paints what lies of a ring, and of its colours beyond it, between two radii. */
type PaintRing = (on: Ctx, position: number, from: number, to: number) => void

/**
 * Paints all rings, which takes half the time when only their edges are sharp: every second one is painted softly
 * and a little too wide, and the others are laid between them.
 */
export function paintRings(ctx: Ctx, { x, y, ringWidth, positions }: ReliefRings, paintRing: PaintRing): void {
  const { a, b } = ctx.getTransform()
  const pixel = 1 / Math.hypot(a, b)
  const paint = (on: Ctx, some: readonly number[], inwards: number, outwards: number) => {
    for (const position of some) {
      const outer = position * ringWidth
      paintRing(on, position, Math.max(0, outer - ringWidth - inwards), outer + outwards)
    }
  }
  if (ringWidth < SOFT_FROM * pixel) {
    paint(ctx, positions, pixel, 0)
    return
  }

  // So far the enlarging smears the end of a ring.
  const margin = 12 * pixel
  const everySecond = (first: number) => positions.filter((_, i) => i % 2 === first)
  paintSoftly(ctx, (small) => paint(small, everySecond(0), margin, margin))
  ctx.save()
  ctx.beginPath()
  for (const position of positions.slice(1)) {
    ctx.moveTo(x + position * ringWidth, y)
    ctx.arc(x, y, position * ringWidth, 0, 2 * Math.PI)
  }
  ctx.clip('evenodd')
  paintSoftly(ctx, (small) => paint(small, everySecond(1), margin, margin))
  ctx.restore()
}
