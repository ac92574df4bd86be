/*
 * Darkens the edges of a white slice on a real surface and reads the pixels back as light on the
 * wall. One group of cases adds the light of two neighbouring slices and expects an even sum. The
 * other checks limits and directions of single ramps.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import type { OutputScreen } from '#model/screens/output-records'
import { applyProjectorEdgeBlendMask } from './edge-blend'

const [W, H] = [200, 100]

/** The light of a white slice, as the wall shows it after a gamma of 2.2. */
function lightOf(blend: object, gamma = 2.2): (x: number, y: number) => number {
  const { ctx } = createSurface(W, H)
  ctx.fillStyle = '#ffffff'
  ctx.fillRect(0, 0, W, H)
  const screen: OutputScreen = { id: '', name: '', x: 0, y: 0, w: 1, h: 1, ...blend }
  applyProjectorEdgeBlendMask(ctx, { x: 0, y: 0, w: W, h: H }, screen)
  const { data } = ctx.getImageData(0, 0, W, H)
  return (x, y) => ((data[4 * (y * W + x)] ?? 0) / 255) ** gamma
}

test.each([2.2, 1, 3.2])('over their overlap two projectors give even light, at a gamma of %d', (blendGamma) => {
  // 30 percent of 200 pixels is a band of 60: columns 140 to 199 on the left picture lie over
  // columns 0 to 59 on the right one. One setting is a text, since both kinds must count as
  // numbers.
  const left = lightOf({ blendRight: 30, blendGamma }, blendGamma)
  const right = lightOf({ blendLeft: '30', blendGamma }, blendGamma)
  const sums = Array.from({ length: 60 }, (_, x) => left(140 + x, 50) + right(x, 50))
  for (const sum of sums) expect(sum).toBeCloseTo(1, 1)
  expect([left(139, 50), left(199, 50), right(0, 50), right(60, 50)]).toEqual(
    [1, 0, 0, 1].map((v) => expect.closeTo(v, 1)),
  )
})

test.each([
  ['nothing to blend draws no guide either', { blendLeft: 0, blendTop: 'wide', showBlendGuide: true }, 0, 0, 1],
  ['more than half counts as half', { blendLeft: 80 }, 101, 50, 1],
  ['less than nothing is none', { blendLeft: -20 }, 0, 50, 1],
  ['a hair is two pixels wide', { blendTop: 0.1 }, 50, 0, 0.12],
  ['from above', { blendTop: 40 }, 50, 0, 0],
  ['from below', { blendBottom: 40 }, 50, 99, 0],
])('%s', (_, blend, x, y, light) => {
  expect(lightOf(blend)(x, y)).toBeCloseTo(light, 1)
})
