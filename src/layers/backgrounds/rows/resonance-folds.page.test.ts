/*
 * Checks that resonanceFolds, which ends a fold early where later ones cover it, looks the same as
 * folds drawn in full. The reference below repeats the formulas with the default settings written
 * out, so a changed default or wave in the drawing has to be changed here too.
 */
import { expect, test } from 'vitest'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { difference, drawAlone } from '#testing/draw-alone'
import { resonanceFolds } from './resonance-folds'

/** Folds that all reach down to the end. */
const wholeFolds: Drawing = ({ ctx, h, layer, time, overscan, colour }) => {
  // A count of 0 falls back to 16, like a missing one.
  const count = layer.folds || 16
  const pitch = overscan.h / count
  for (let i = 0; i < count; i++) {
    const base = h / 2 + (i - count / 2) * pitch
    ctx.beginPath()
    ctx.moveTo(overscan.x, overscan.y + overscan.h)
    for (let x = overscan.x; x <= overscan.x + overscan.w; x += 28) {
      const wave = Math.sin(0.0096 * x + 1.3 * time + 0.6 * i) + 0.45 * Math.cos(0.018 * x - time + i)
      ctx.lineTo(x, base + 55 * wave)
    }
    ctx.lineTo(overscan.x + overscan.w, overscan.y + overscan.h)
    ctx.globalAlpha = Math.min(1, 0.78 * (1 - 0.016 * ((17 * i) % 10)) * (layer.opacity ?? 1))
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(0, base - 55, 0, base + 1.68 * pitch),
      [0, colour(i)],
      [1, colour(0)],
    )
    ctx.fill()
  }
}

// Many folds shift where a fold may end, and a low opacity lets more of the lower layers show
// through.
test.each([{}, { folds: 40 }, { opacity: 0.3 }])('folds look like whole ones with %j', (fields) => {
  const alone = { w: 768, h: 432, time: 2 }
  const apart = difference(drawAlone(resonanceFolds, fields, alone), drawAlone(wholeFolds, fields, alone))
  expect(apart.most).toBeLessThan(3)
})
