import type { Drawing } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { elementAlpha, elementCount, vary } from '#layers/elements'

/** Pillars of light that rise from the lower edge and fade upwards. */
export const auroraPillars: Drawing = (frame) => {
  const { ctx, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.pillarCount, 22)
  const slot = overscan.w / count
  for (let i = 0; i < count; i++) {
    const pulse = 0.5 + 0.5 * Math.sin(0.65 * i + 1.4 * time)
    const width = Math.max(4, slot * (layer.pillarWidth ?? 0.85) * vary.width(i, layer.randWidth ?? 0.35))
    const height = h * (0.35 + 0.75 * pulse) * (layer.pillarHeight ?? 0.85)
    ctx.globalAlpha = elementAlpha(frame, (0.2 + 0.6 * pulse) * vary.alpha(13 * i, layer.randOpacity ?? 0.35))
    // Each pillar goes on below the frame, in its lowest colour.
    const length = height + 0.35 * h
    fillDown(
      ctx,
      { x: overscan.x + i * slot + (slot - width) / 2, y: h - height, w: width, h: length },
      [0, 'transparent'],
      [(0.5 * height) / length, colour(2)],
      [height / length, colour(i)],
    )
  }
}
