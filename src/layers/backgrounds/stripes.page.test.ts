/*
 * Draws the stripes alone and reads single pixels to check where bars stand, how strongly they
 * cover, how flutes are shaded, and that a huge count stays quick.
 */
import { expect, test } from 'vitest'
import type { Layer } from '#model/scenes/layer'
import { drawAlone, pixelAt } from '#testing/draw-alone'
import { stripes } from './stripes'

// 22 bars over 2.2 frames of 320 pixels: one begins every 32 pixels, and one of them at 0.
const bars: Partial<Layer> = { stripeCount: 22, stripeThick: 0.5 }

test.each<[string, Partial<Layer>, (alphas: number[]) => void]>([
  ['flutes', { opacity: 0.5, bevelShine: 0 }, (alphas) => expect(alphas).toEqual([128, 128, 128, 128])],
  [
    // sin(0.35 i) is above 0 up to the eighth bar; the first one here is the sixth.
    'flat bars in a square wave',
    { stripeStyle: 'classic', modWave: 'square', modFreq: 1, opacity: 0.5 },
    (alphas) => expect(alphas).toEqual([128, 128, 128, 41]),
  ],
])('%s stand where they belong and take the opacity', (_, fields, check) => {
  const picture = drawAlone(stripes, { ...bars, ...fields }, { time: 0 })
  // Each point lies 8 pixels into a bar 16 wide. In the square wave bars 6 to 8 get the full 0.5,
  // which is 128 of 255. For bar 9 sin(3.15) is below 0, so it gets (0.2 + 0.8 * 0.15) * 0.5 =
  // 0.16, which is 41.
  check([8, 40, 72, 104].map((x) => pixelAt(picture, x, 90)[3] ?? 0))
  expect(pixelAt(picture, 24, 90)[3]).toBe(0)
})

test('flutes are lit on their left and dark at both edges', () => {
  const picture = drawAlone(
    stripes,
    { stripeCount: 11, stripeThick: 1, useCustomPalette: true, layerColors: ['#808080'] },
    { time: 0 },
  )
  // Eleven bars are 64 pixels apart and one begins at 0, so 18 hits the highlight at 0.28 of its
  // width and 60 the dark right edge.
  const [left = 0, lit = 0, right = 0] = [1, 18, 60].map((x) => pixelAt(picture, x, 90)[0] ?? 0)
  expect(lit).toBeGreaterThan(140)
  expect(left).toBeLessThan(80)
  expect(right).toBeLessThan(50)
})

test('a huge stored number of bars stops nothing', () => {
  const started = performance.now()
  drawAlone(stripes, { stripeCount: 1e9 })
  expect(performance.now() - started).toBeLessThan(3000)
})
