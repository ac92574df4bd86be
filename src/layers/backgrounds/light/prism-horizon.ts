/*
 * Paints from back to front: sky and sea, the fans of light, the line of the horizon and last the
 * star. The blend mode set before the fans is not reset, so line and star add their light to what
 * lies below them as well. The order matters for alpha too, since the line takes over what the
 * last ray left.
 */
import { colorWithAlpha, shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount } from '#layers/elements'

/** A star on the horizon of a dark sea throws fans of coloured light over the whole sky. */
export const prismHorizon: Drawing = (frame) => {
  const { ctx, w, h, layer, time, colour, ramp } = frame
  const horizon = h / 2
  fillDown(ctx, { x: 0, y: 0, w, h: horizon }, [0, colour(0)], [1, shadeHexColor(colour(1), 0.55)])
  fillDown(ctx, { x: 0, y: horizon, w, h: horizon }, [0, '#020108'], [1, colour(0)])

  const count = elementCount(layer.rayCount, 28)
  const reach = (layer.rayLength ?? 1.1) * 1.25 * Math.max(w, h)
  const spread = layer.raySpread ?? 0.65
  const jitter = 0.06 * (layer.warpAmt ?? 0.45)
  ctx.globalCompositeOperation = 'lighter'
  for (let i = 0; i < count; i++) {
    // A fixed scatter instead of a random one, so a ray keeps its width and colour offset from
    // frame to frame: rays 0, 1 and 2 get 0.19, 0.92 and 0.65. It repeats after 100 rays.
    const seed = ((73 * i + 19) % 100) / 100
    const pulse = 0.5 + 0.5 * Math.sin(2.3 * i - 2.4 * time)
    const angle = (2 * Math.PI * i) / count + jitter * Math.sin(0.4 * time + i)
    const halfWidth = (Math.PI / count) * spread * (0.35 + 0.9 * seed)
    // The gradient ends at 0.75 to 1.2 times the reach and the sector at 1.2 times, so a ray has
    // faded out before its shape is cut off.
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(w / 2, horizon, 2, w / 2, horizon, reach * (0.75 + 0.45 * pulse)),
      [0, '#ffffff'],
      [0.08, colour(3)],
      [0.38, ramp(seed + 0.12 * time)],
      [1, 'transparent'],
    )
    ctx.globalAlpha = elementAlpha(frame, 0.18 + 0.65 * pulse)
    ctx.beginPath()
    ctx.moveTo(w / 2, horizon)
    ctx.arc(w / 2, horizon, 1.2 * reach, angle - halfWidth, angle + halfWidth)
    ctx.fill()
  }

  // The line breathes with the last ray: its alpha still holds.
  const glow = colorWithAlpha(colour(2), 0.53)
  ctx.strokeStyle = withStops(ctx.createLinearGradient(0, 0, w, 0), [0, 'transparent'], [0.5, glow], [1, 'transparent'])
  ctx.lineWidth = 1.5
  ctx.beginPath()
  ctx.moveTo(0, horizon)
  ctx.lineTo(w, horizon)
  ctx.stroke()

  // Held at 18 pixels or more: a core size of 0.05 at a width of 320 would give only 5.6.
  const radius = Math.max(18, 0.35 * (layer.coreSize ?? 0.28) * w)
  ctx.globalAlpha = 1
  ctx.fillStyle = withStops(
    ctx.createRadialGradient(w / 2, horizon, 0, w / 2, horizon, radius),
    [0, '#ffffff'],
    [0.18, '#fed7aa'],
    [0.5, glow],
    [1, 'transparent'],
  )
  ctx.beginPath()
  ctx.arc(w / 2, horizon, radius, 0, 2 * Math.PI)
  ctx.fill()
}
