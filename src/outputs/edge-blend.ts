import type { Ctx, Rect } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { keptDrawing } from '#draw/kept-drawings'
import { clamp, or } from '#model/basics/arithmetic'
import type { OutputScreen } from '#model/screens/output-records'
import { wholePixels } from './areas'

/** How dark the picture is at a part of the way from its edge to the end of the ramp. */
function darknessAt(way: number, gamma: number): number {
  const light = way < 0.5 ? 2 * way ** 2 : 1 - 2 * (1 - way) ** 2
  return 1 - light ** (1 / gamma)
}

const STEPS = 14

const rampStops = (gamma: number) =>
  Array.from({ length: STEPS + 1 }, (_, step): [number, string] => [
    step / STEPS,
    `rgb(0 0 0 / ${darknessAt(step / STEPS, gamma).toFixed(4)})`,
  ])

/** Each side's setting, and where in its band the ramp begins and ends: 0 is left or above, 1 right or below. */
const sides = [
  { field: 'blendLeft', axis: 'x', from: 0, to: 1 },
  { field: 'blendRight', axis: 'x', from: 1, to: 0 },
  { field: 'blendTop', axis: 'y', from: 0, to: 1 },
  { field: 'blendBottom', axis: 'y', from: 1, to: 0 },
] as const

type Side = (typeof sides)[number]

/** The part of the slice that darkens, from what may be a text or nothing. */
const partOf = (screen: Readonly<OutputScreen>, { field }: Side) => clamp(Number(screen[field]) || 0, 0, 50) / 100

/** The band along a side that is this part of the area. */
function bandOf({ x, y, w, h }: Readonly<Rect>, { axis, from }: Side, part: number): Rect {
  if (axis === 'x') return { x: x + from * (1 - part) * w, y, w: part * w, h }
  return { x, y: y + from * (1 - part) * h, w, h: part * h }
}

function drawRamp(ctx: Ctx, band: Rect, { field, axis, from, to }: Side, gamma: number): void {
  const { x, y, w, h } = wholePixels(band)
  const ramp = keptDrawing(`${field} ${gamma}`, w, h, (on) => {
    const gradient =
      axis === 'x' ? on.createLinearGradient(from * w, 0, to * w, 0) : on.createLinearGradient(0, from * h, 0, to * h)
    on.fillStyle = withStops(gradient, ...rampStops(gamma))
    on.fillRect(0, 0, w, h)
  })
  ctx.drawImage(ramp, x, y)
}

/** Dashed lines where the ramps end. */
function drawSeams(ctx: Ctx, area: Readonly<Rect>, screen: Readonly<OutputScreen>, blended: readonly Side[]): void {
  ctx.save()
  ctx.strokeStyle = 'rgb(34 211 238 / 0.92)'
  ctx.lineWidth = Math.max(1.5, 0.002 * area.w)
  ctx.setLineDash([8, 6])
  ctx.beginPath()
  for (const side of blended) {
    const { x, y, w, h } = bandOf(area, side, partOf(screen, side))
    const [startX, startY] = side.axis === 'x' ? [x + side.to * w, y] : [x, y + side.to * h]
    ctx.moveTo(startX, startY)
    ctx.lineTo(side.axis === 'x' ? startX : x + w, side.axis === 'x' ? y + h : startY)
  }
  ctx.stroke()
  ctx.restore()
}

/**
 * Darkens the edges at which a projector's picture overlaps the next one, so that the light of both adds up
 * to an even picture. Drawn over the slice, under its clip.
 */
export function applyProjectorEdgeBlendMask(ctx: Ctx, area: Readonly<Rect>, screen: Readonly<OutputScreen>): void {
  const blended = sides.filter((side) => partOf(screen, side) > 0)
  if (blended.length === 0) return
  const gamma = clamp(or(Number(screen.blendGamma), 2.2), 1, 3.2)
  for (const side of blended) {
    const narrowest = 2 / (side.axis === 'x' ? area.w : area.h)
    drawRamp(ctx, bandOf(area, side, Math.max(narrowest, partOf(screen, side))), side, gamma)
  }
  if (screen.showBlendGuide) drawSeams(ctx, area, screen, blended)
}
