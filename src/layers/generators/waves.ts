/*
 * Strokes wavy lines from one side of the overscan area to the other. Shape, age and brightness
 * follow from the time and the line's number, so any moment can be drawn without the frames before
 * it.
 */
import type { Drawing } from '#draw/drawing'
import { elementAlpha, elementCount, vary } from '#layers/elements'
import { or } from '#model/basics/arithmetic'
import { lifeFade } from './life'

/** Lines across the frame, each a wave that warps and fades on its own. */
export const waves: Drawing = (frame) => {
  const { ctx, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.waveCount, 24)
  const segments = Math.max(12, elementCount(layer.vectors, 120, 500))
  const step = overscan.w / segments
  const warp = layer.waveWarp ?? 1
  const height = layer.waveAmp ?? 75
  const randomWidth = layer.randWidth ?? 0
  const randomOpacity = layer.randOpacity ?? 0

  for (let i = 0; i < count; i++) {
    const age = (time / or(layer.lifeTime, 6) + i / count) % 1
    const fade = lifeFade(age, layer.lifeRamp ?? 0.35) * (layer.lineOpacity ?? 1)
    // With 24 lines and spacing 1 the first lies at the top edge and the last at 23/24 of the
    // height, one step short of the bottom.
    const middle = h / 2 + (i - count / 2) * (h / count) * (layer.spacing ?? 1)

    ctx.strokeStyle = colour(i)
    ctx.lineWidth = Math.max(1, or(layer.lineWidth, 12) * (1 + randomWidth * (0.12 * ((13 * i) % 10) - 0.4)))
    ctx.globalAlpha = elementAlpha(frame, fade * vary.alpha(17 * i, randomOpacity))
    ctx.beginPath()
    for (let v = 0; v <= segments; v++) {
      const x = overscan.x + v * step
      const wave = Math.sin(0.015 * warp * x + 2 * time + 0.4 * i)
      const swell = Math.cos(0.35 * i - time + warp * Math.sin(0.008 * x))
      // The first lineTo after beginPath only sets the starting point, so no moveTo is needed.
      ctx.lineTo(x, middle - wave * swell * height)
    }
    ctx.stroke()
  }
}
