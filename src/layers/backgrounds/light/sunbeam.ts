/*
 * Hands 'prism_horizon' to its own drawing and draws the other ray modes here. The sun is built in
 * two steps around an origin moved to the middle of the frame: a soft core through paintSoftly,
 * then the rays straight onto the context, brightening what is there. The ray helpers only add an
 * outline to the current path; sunRays begins the path, sets the fill and fills it.
 */
import type { Ctx, Drawing, LayerFrame } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount } from '#layers/elements'
import { paintSoftly } from '#layers/soft-light'
import { or } from '#model/basics/arithmetic'
import { prismHorizon } from './prism-horizon'

interface Ray {
  angle: number
  halfWidth: number
  length: number
}

function straightRay(ctx: Ctx, { angle, halfWidth, length }: Ray): void {
  ctx.moveTo(0, 0)
  ctx.arc(0, 0, length, angle - halfWidth, angle + halfWidth)
  ctx.closePath()
}

/** A ray whose tip lies `bend` further around than its root. */
function bentRay(ctx: Ctx, { angle, halfWidth, length }: Ray, bend: number): void {
  const tip = angle + bend
  // The sides are curves pulled towards a point halfway out that has turned by only 0.45 of the
  // bend. With a bend of 1 the tip lies at 1 radian and that point at 0.45, so the ray leaves the
  // root gently and curls towards its end.
  const middle = angle + 0.45 * bend
  const at = (around: number, radius: number): [x: number, y: number] => [
    radius * Math.cos(around),
    radius * Math.sin(around),
  ]
  ctx.moveTo(0, 0)
  ctx.quadraticCurveTo(...at(middle - 0.6 * halfWidth, length / 2), ...at(tip - halfWidth, length))
  ctx.lineTo(...at(tip + halfWidth, length))
  ctx.quadraticCurveTo(...at(middle + 0.6 * halfWidth, length / 2), 0, 0)
  ctx.closePath()
}

/** A glowing core in the middle of the frame with rays that turn against each other. */
function sunRays(frame: LayerFrame): void {
  const { ctx, w, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.rayCount, 28)
  const reach = (layer.rayLength ?? 1.1) * 1.25 * Math.max(w, h)
  const spread = layer.raySpread ?? 0.65
  const bend = 0.85 * (layer.warpAmt ?? 0.45)

  // The origin stays here for core and rays alike, which is why the overscan below is shifted back
  // by half the frame.
  ctx.translate(w / 2, h / 2)
  paintSoftly(ctx, (small) => {
    small.fillStyle = withStops(
      small.createRadialGradient(0, 0, 0, 0, 0, reach * (layer.coreSize ?? 0.28)),
      [0, '#ffffff'],
      [0.3, colour(3)],
      [0.7, colour(2)],
      [1, 'transparent'],
    )
    small.fillRect(overscan.x - w / 2, overscan.y - h / 2, overscan.w, overscan.h)
  })

  ctx.globalCompositeOperation = 'screen'
  for (let i = 0; i < count; i++) {
    const pulse = 0.5 + 0.5 * Math.sin(1.7 * i + 2.1 * time)
    // Neighbours meet and cross: of 28 rays, 0 and 1 start 0.224 radians apart and close in at
    // 0.352 a second, so they lie over each other after about 0.64 seconds.
    const ray = {
      angle: (2 * Math.PI * i) / count + (i % 2 === 0 ? 0.22 : -0.132) * time,
      halfWidth: (Math.PI / count) * spread * (0.4 + 0.8 * pulse),
      length: reach * (0.65 + 0.5 * pulse),
    }
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(0, 0, 0.03 * ray.length, 0, 0, ray.length),
      [0, colour(3)],
      [0.45, colour(2)],
      [1, 'transparent'],
    )
    ctx.globalAlpha = elementAlpha(frame, 0.16 + 0.48 * pulse)

    ctx.beginPath()
    // An absent mode counts as straight. 'warp' swings the bend to both sides over time, and any
    // other name keeps it fixed.
    if (or(layer.rayMode, 'straight') === 'straight') straightRay(ctx, ray)
    else bentRay(ctx, ray, layer.rayMode === 'warp' ? bend * Math.sin(2.2 * time + 0.8 * i) : bend)
    ctx.fill()
  }
}

export const sunbeam: Drawing = (frame) =>
  frame.layer.rayMode === 'prism_horizon' ? prismHorizon(frame) : sunRays(frame)
