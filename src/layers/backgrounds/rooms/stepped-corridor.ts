import { shadeHexColor } from '#draw/colours'
import type { Ctx, Drawing, Rect } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementCount } from '#layers/elements'
import { clamp } from '#model/basics/arithmetic'

/**
 * Fills the frame around a hole with colours from left to right. Gradients of two colours cost a third of longer ones,
 * so each pair is filled on its own, a little under the next.
 */
function fillAround(ctx: Ctx, { x, y, w, h }: Rect, hole: Rect, colours: [at: number, colour: string][]): void {
  const sides: Rect[] = [
    { x, y, w, h: hole.y - y },
    { x, y: hole.y + hole.h, w, h: hole.y - y },
    { x, y, w: hole.x - x, h },
    { x: hole.x + hole.w, y, w: hole.x - x, h },
  ]
  for (const [i, [until, colour]] of colours.entries()) {
    const [from, before] = colours[i - 1] ?? [0, colour]
    if (until === from) continue
    const [left, right] = [x + from * w, x + until * w]
    ctx.fillStyle = withStops(ctx.createLinearGradient(left, 0, right, 0), [0, before], [1, colour])
    for (const side of sides) {
      const start = Math.max(left, side.x)
      const end = Math.min(right + 1, side.x + side.w)
      if (end > start) ctx.fillRect(start, side.y, end - start, side.h)
    }
  }
}

/** Frames within frames, with a wave of light that runs towards the end of the corridor. */
export const steppedCorridor: Drawing = ({ ctx, w, h, layer, time, colour }) => {
  const steps = Math.max(4, elementCount(layer.corridorSteps, 14))
  const reach = clamp(layer.roomDepth ?? 0.82, 0.45, 0.94)
  const inset = (part: number, margin = 0): Rect => ({
    x: (w * part) / 2 + margin,
    y: (h * part) / 2 + margin,
    w: w * (1 - part) - 2 * margin,
    h: h * (1 - part) - 2 * margin,
  })

  ctx.fillStyle = colour(0)
  ctx.fillRect(0, 0, w, h)
  ctx.strokeStyle = 'rgba(0,0,0,0.48)'
  ctx.lineWidth = Math.max(1.5, (0.06 * w) / steps)
  for (let i = 0; i < steps; i++) {
    const depth = i / steps
    const wave = 0.82 + 0.22 * Math.sin(1.8 * time - 0.45 * i)
    const edge = shadeHexColor(colour(1), 0.55 + 0.35 * depth)
    const middle = shadeHexColor(colour(i % 2 ? 2 : 3), wave * (0.75 + 0.35 * depth))
    const step = inset(depth * reach)
    fillAround(ctx, step, inset(((i + 1) / steps) * reach, 2), [
      [0, colour(0)],
      [0.16, edge],
      [0.5, middle],
      [0.84, edge],
      [1, colour(0)],
    ])
    ctx.strokeRect(step.x, step.y, step.w, step.h)
  }

  if (layer.showBackWall === false) ctx.globalCompositeOperation = 'destination-out'
  ctx.fillStyle = colour(0)
  const end = inset(reach)
  ctx.fillRect(end.x, end.y, end.w, end.h)
}
