import { shadeHexColor } from '#draw/colours'
import type { Ctx, Drawing, LayerFrame } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { colourStrip, stripFill } from '#layers/colour-strip'
import { elementAlpha } from '#layers/elements'
import { visibleArea } from '#layers/visible-area'
import { radians } from '#model/basics/arithmetic'
import { meshSize } from './mesh-size'

const pieces = 56
/** So many pieces of a fold end at the same height. */
const step = 4

interface Fold {
  /** 0 at the horizon, 1 at the viewer. */
  depth: number
  /** Where the still water would lie. */
  level: number
  crest: { x: number; y: number; height: number }[]
}

const swellOf = ({ h, layer }: LayerFrame): number => (layer.waveHeight ?? 1.1) * 0.048 * h

export function silkFold(frame: LayerFrame, depth: number): Fold {
  const { w, h, layer, time } = frame
  const yaw = Math.sin(radians(layer.rotY ?? 0))
  const width = w * (1.15 + 0.85 * depth)
  const left = w / 2 - width / 2 + yaw * 0.3 * w * (depth - 0.5)
  const level = -0.08 * h + depth ** 1.25 * 1.25 * h
  const rise = swellOf(frame) * (0.35 + 0.9 * depth)
  const rolling = 9.5 * depth - 1.8 * time
  const crest = Array.from({ length: pieces + 1 }, (_, s) => {
    const across = 10.5 * (s / pieces) + 0.7 * time
    const height = 0.55 * Math.sin(across + 1.6 * Math.sin(rolling)) + 0.45 * Math.cos(1.5 * rolling - 0.8 * across)
    return { x: left + (s / pieces) * width, y: level - height * rise, height }
  })
  return { depth, level, crest }
}

/** How every fold darkens downwards from its crest, in pixels: a fill that begins so far above its level. */
function silkShade(frame: LayerFrame, pixels: number): { shade: CanvasPattern; above: number } {
  const { ctx, layer, colour } = frame
  const [h, swell] = [pixels * frame.h, pixels * swellOf(frame)]
  const above = Math.ceil(1.5 * swell)
  const strip = colourStrip(
    // The browser copies a pattern in rows as long as it is wide: pixel by pixel took three times as long.
    [16, Math.ceil(above + 1.5 * swell + 0.25 * h)],
    [above - 1.3 * swell, above + 1.4 * swell],
    [0, shadeHexColor(colour(2), 0.9 * (layer.specIntensity ?? 0.95))],
    [0.28, colour(1)],
    [0.85, colour(0)],
  )
  return { shade: stripFill(ctx, strip)(0), above }
}

/** Outlines the fold down to where the next one covers it, in level steps: slanted edges are what takes time. */
function outlineFold(ctx: Ctx, { crest, level }: Fold, next: Fold | undefined, h: number): void {
  const bottom = level + 0.25 * h
  const coveredFrom = (s: number): number => {
    if (!next) return bottom
    const edge = [...crest.slice(s - step, s + 1), ...next.crest.slice(Math.max(0, s - step - 1), s + 2)]
    return Math.min(bottom, Math.ceil(Math.max(...edge.map(({ y }) => y))) + 1)
  }
  ctx.beginPath()
  for (const { x, y } of crest) ctx.lineTo(x, y)
  for (let s = pieces; s > 0; s -= step) {
    const end = coveredFrom(s)
    ctx.lineTo(crest[s].x, end)
    ctx.lineTo(crest[s - step].x, end)
  }
}

/** Dark silk whose folds roll towards the viewer, with light on their crests. */
export const silkSea: Drawing = (frame) => {
  const { ctx, h, layer, overscan, colour } = frame
  fillDown(ctx, overscan, [0, colour(0)], [0.5, colour(1)], [1, colour(0)])

  const count = Math.max(38, Math.round(1.15 * meshSize(frame).rows))
  const folds = Array.from({ length: count }, (_, r) => silkFold(frame, r / count))
  const placement = ctx.getTransform()
  const { a, b, c, d, e, f } = placement
  const pixels = Math.hypot(a, b)
  const { shade, above } = silkShade(frame, pixels)
  const gloss = 0.95 * (layer.specIntensity ?? 0.95)
  const seen = visibleArea(ctx)

  ctx.fillStyle = shade
  ctx.strokeStyle = colour(3)
  ctx.lineCap = 'round'
  folds.forEach((fold, r) => {
    ctx.globalAlpha = 1
    outlineFold(ctx, fold, folds[r + 1], h)
    const top = fold.level - above / pixels
    // Unscaled, the shade takes half the time.
    ctx.setTransform(a / pixels, b / pixels, c / pixels, d / pixels, Math.round(e + c * top), Math.round(f + d * top))
    ctx.fill()
    ctx.setTransform(placement)

    for (let s = 0; s < pieces; s++) {
      const [from, to] = [fold.crest[s], fold.crest[s + 1]]
      const height = (from.height + to.height) / 2
      const width = (1.5 + 5.5 * height) * (0.5 + 0.7 * fold.depth)
      if (height <= 0.12 || to.x + width < seen.x || from.x - width > seen.x + seen.w) continue
      if (Math.max(from.y, to.y) + width < seen.y || Math.min(from.y, to.y) - width > seen.y + seen.h) continue
      ctx.globalAlpha = elementAlpha(frame, Math.min(0.95, gloss * height ** 2.1))
      ctx.lineWidth = width
      ctx.beginPath()
      ctx.moveTo(from.x, from.y)
      ctx.lineTo(to.x, to.y)
      ctx.stroke()
    }
  })
}
