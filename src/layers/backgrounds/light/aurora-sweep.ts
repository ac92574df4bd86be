/*
 * Fills the overscan with a diagonal ramp and then lays the glows over it. All of it happens
 * inside one paintSoftly callback, so the calls go to the context handed in there and not to
 * frame.ctx.
 */
import { colorWithAlpha } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount } from '#layers/elements'
import { paintSoftly } from '#layers/soft-light'

/** Long tilted glows that sway across a diagonal ramp of the layer's colours. */
export const auroraSweep: Drawing = (frame) =>
  paintSoftly(frame.ctx, (ctx) => {
    const { w, h, layer, time, overscan, colour } = frame
    ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, w, h), [0, colour(0)], [0.55, colour(1)], [1, colour(2)])
    ctx.fillRect(overscan.x, overscan.y, overscan.w, overscan.h)

    const count = elementCount(layer.orbCount, 6)
    const spread = layer.flowSpread ?? 1.1
    ctx.globalAlpha = elementAlpha(frame, 0.68)
    for (let i = 0; i < count; i++) {
      // With one glow the divisor stays 1, which gives 0 instead of 0 / 0; six glows lie at 0, 0.2
      // and so on up to 1.
      const along = i / Math.max(1, count - 1)
      const sway = 0.28 * (along + 0.2) * spread * Math.sin(0.55 * time + 1.2 * i)
      const tilt = 0.12 * Math.sin(0.3 * time + i)
      const width = w * (0.45 + 0.35 * along) * spread
      const height = h * (0.12 + 0.09 * (i % 3))

      ctx.save()
      ctx.translate(w * (0.18 + 0.72 * along + 0.08 * Math.cos(0.4 * time + i)), h * (0.5 + sway))
      ctx.rotate(i % 2 === 0 ? tilt : -tilt)
      // Squashes circle and gradient together: at 320 by 180 with a spread of 1, the first glow
      // reaches 144 across and 21.6 down, a factor of 0.15.
      ctx.scale(1, height / width)
      const light = colour(i % 2 === 0 ? 3 : 2)
      ctx.fillStyle = withStops(
        ctx.createRadialGradient(0, 0, 0, 0, 0, width),
        [0, light],
        [0.45, colorWithAlpha(light, 0.4)],
        [1, 'transparent'],
      )
      ctx.beginPath()
      ctx.arc(0, 0, width, 0, 2 * Math.PI)
      ctx.fill()
      ctx.restore()
    }
  })
