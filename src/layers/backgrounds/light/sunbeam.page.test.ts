/*
 * Tells the ray modes apart by probing a few pixels of one small sun, then checks the prism's
 * colours and star, and last that an absent mode equals 'straight'. The places follow from a frame
 * of 320 by 180 with the sun at (160, 90).
 */
import { expect, test } from 'vitest'
import { about } from '#testing/about'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { sunbeam } from './sunbeam'

// Four narrow rays of 72 pixels at the start; the first one points to the right.
const rays = { rayCount: 4, rayLength: 0.2, raySpread: 0.15, coreSize: 0, warpAmt: 1.5 }
/**
 * The first ray passes 60 pixels to the right of the middle when straight. A warpAmt of 1.5 bends
 * its tip by 1.275 radians, to below the middle, and a negative one to the mirrored place above.
 */
const straight = [220, 90]
const bent = [182, 149]
const bentBack = [182, 31]

test.each([
  ['straight', rays, 0, straight],
  ['curved', rays, 0, bent],
  ['of another kind', rays, 0, bent],
  ['curved', { ...rays, warpAmt: -1.5 }, 0, bentBack],
  ['warp', rays, 0, straight],
])('rays that are %s: %#', (rayMode, fields, time, [x, y]) => {
  const picture = drawAlone(sunbeam, { ...fields, rayMode }, { time })
  // All three places are probed each time, so a ray must light its own and leave the other two
  // dark. At time 0 the first ray of 'warp' has a bend of 0 and counts as straight.
  const lit = [straight, bent, bentBack].filter(([px, py]) => pixelAt(picture, px, py)[3] > 10)
  expect(lit).toEqual([[x, y]])
})

test('the prism stands on a horizon between sky and sea, its star never too small to see', () => {
  const dark = { rayMode: 'prism_horizon', coreSize: 0.05 }
  const palette = ['#102030', '#6080a0', '#808080', '#c0c0c0']
  const picture = drawAlone(sunbeam, dark, { palette, intensity: 0 })
  expect(pixelAt(picture, 4, 0)).toEqual(about(16, 32, 48, 255))
  expect(pixelAt(picture, 4, 89)).toEqual(about(53, 70, 88, 255))
  expect(pixelAt(picture, 4, 90)).toEqual(about(2, 1, 8, 255))
  expect(pixelAt(picture, 4, 179)).toEqual(about(16, 32, 48, 255))
  // The star has its smallest radius, 18: a point 15 across still glows, and one 20 across already
  // shows plain sea.
  expect(pixelAt(picture, 160 + 15, 93)[0]).toBeGreaterThan(pixelAt(picture, 160 + 20, 93)[0])
  expect(pixelAt(picture, 160 + 20, 93)).toEqual(pixelAt(picture, 4, 93))
})

test('a layer without a ray mode has straight rays', () => {
  expect(difference(drawAlone(sunbeam, {}), drawAlone(sunbeam, { rayMode: 'straight' })).most).toBe(0)
})
