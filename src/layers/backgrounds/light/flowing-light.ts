/*
 * Picks the drawing by flowStyle: only 'aurora_sweep' leads to the sweep, and any other value or
 * none gives the drifting orbs. The orbs paint no ground of their own, while the sweep fills the
 * overscan first.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount } from '#layers/elements'
import { paintSoftly } from '#layers/soft-light'
import { auroraSweep } from './aurora-sweep'

/** Large soft lights that drift through each other. */
const driftingOrbs = (frame: LayerFrame) =>
  paintSoftly(frame.ctx, (ctx) => {
    const { w, h, layer, time, colour } = frame
    const spread = layer.flowSpread ?? 1.1
    ctx.globalAlpha = elementAlpha(frame, 0.55)
    for (let i = 0; i < elementCount(layer.orbCount, 6); i++) {
      const x = w * (0.5 + 0.42 * spread * Math.sin(0.45 * time + 1.9 * i))
      const y = h * (0.5 + 0.38 * spread * Math.cos(0.38 * time + 2.3 * i))
      // Three sizes take turns: at a width of 320 the radii are 102.4, 128 and 153.6, then 102.4
      // again.
      const radius = w * (0.32 + 0.08 * (i % 3))
      ctx.fillStyle = withStops(ctx.createRadialGradient(x, y, 0, x, y, radius), [0, colour(i + 1)], [1, 'transparent'])
      ctx.beginPath()
      ctx.arc(x, y, radius, 0, 2 * Math.PI)
      ctx.fill()
    }
  })

export const flowingLight: Drawing = (frame) =>
  frame.layer.flowStyle === 'aurora_sweep' ? auroraSweep(frame) : driftingOrbs(frame)
