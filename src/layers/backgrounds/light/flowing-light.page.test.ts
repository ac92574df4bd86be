/*
 * Checks paintSoftly against the same light painted directly, then probes both flow styles at
 * pixels worked out by hand from the formulas. Those places assume a frame of 320 by 180 at time
 * 0, where the sines of the first element are 0 and its cosines 1.
 */
import { expect, test } from 'vitest'
import type { Ctx, Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { paintSoftly } from '#layers/soft-light'
import { about } from '#testing/about'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { flowingLight } from './flowing-light'

test('soft light painted small looks like light painted at full size', () => {
  const light = (ctx: Ctx) => {
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(200, 100, 0, 200, 100, 180),
      [0, '#ffffff'],
      [0.5, '#0369a1'],
      [1, 'transparent'],
    )
    ctx.fillRect(0, 0, 400, 300)
  }
  // The ground is filled before the context is moved and turned, so only the light has to come
  // through the transform alike in both pictures.
  const on = (paint: (ctx: Ctx) => void): Drawing => {
    return ({ ctx }) => {
      ctx.fillRect(0, 0, 500, 300)
      ctx.translate(60, 20)
      ctx.rotate(0.2)
      paint(ctx)
    }
  }
  const alone = { w: 501, h: 299 }
  const apart = difference(
    drawAlone(on(light), {}, alone),
    drawAlone(
      on((ctx) => paintSoftly(ctx, light)),
      {},
      alone,
    ),
  )
  expect(apart.mean).toBeLessThan(0.6)
})

test('a single orb floats on clear ground', () => {
  const picture = drawAlone(flowingLight, { orbCount: 1, flowSpread: 1 }, { time: 0 })
  // It hangs at 0.88 of the height, with a radius of 0.32 of the width.
  expect(pixelAt(picture, 160, 158)[3]).toBeGreaterThan(130)
  // The radius is 102.4 pixels, so a point 108 above the middle lies just outside the orb and must
  // stay fully clear.
  expect(pixelAt(picture, 160, 158 - 108)[3]).toBe(0)
})

test('a single glow sways over the whole ramp', () => {
  const sweep = (fields: object) => drawAlone(flowingLight, { flowStyle: 'aurora_sweep', ...fields }, { time: 0 })
  const one = sweep({ orbCount: 1 })
  // Its middle lies at 0.26 of the width and half the height.
  expect(pixelAt(one, 83, 90)[0]).toBeGreaterThan(130)
  // The glow reaches only 21.6 pixels up and down from its middle, so these two corners show the
  // bare ends of the ramp.
  expect(pixelAt(one, 2, 2)).toEqual(about(0, 0, 0, 255))
  expect(pixelAt(one, 317, 177)).toEqual(about(127, 127, 127, 255))
  expect(difference(one, sweep({ orbCount: 9 })).mean).toBeGreaterThan(5)
})
