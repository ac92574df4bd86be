import { expect, test } from 'vitest'
import type { Layer } from '#model/scenes/layer'
import { about } from '#testing/about'
import { drawAlone, paintedBounds, pixelAt } from '#testing/draw-alone'
import { curtains } from './curtains'

const oneTube: Partial<Layer> = {
  curtainStyle: 'led_tubes',
  density: 1,
  barWidth: 0.1,
  barHeight: 0.5,
  randWidth: 0,
  groupWave: 0,
}

test('a tube stands in the middle of its place, white at half its height and of its colour towards the ends, in a weaker halo', () => {
  const picture = drawAlone(curtains, oneTube)
  // 288 wide in all, so the tube is 28.8 wide and 90 high, its halo 2.6 times as wide and two widths higher.
  const [left, , right] = paintedBounds(picture, (_r, _g, _b, a) => a > 200)
  expect([left, right]).toEqual([146, 174])
  expect(pixelAt(picture, 160, 90)).toEqual(about(255, 255, 255, 255))
  for (const y of [58, 121]) expect(pixelAt(picture, 160, y)).toEqual(about(128, 128, 128, 255))
  expect(pixelAt(picture, 130, 90)).toEqual(about(128, 128, 128, 115))
  expect(paintedBounds(picture, (_r, _g, _b, a) => a > 90)).toEqual(about(123, 16, 197, 164))
})

test.each([
  ['all tubes shine without a group wave', { groupWave: 0 }, 255],
  ['a dark group is left out', { groupWave: 1 }, 0],
  ['and so is all that a stronger wave pushes below black', { groupWave: 1.2 }, 0],
])('%s', (_, fields, alpha) => {
  // The moment at which the first tube's group is darkest.
  const picture = drawAlone(curtains, { ...oneTube, ...fields }, { time: (1.5 * Math.PI) / 1.4 })
  expect(pixelAt(picture, 160, 90)[3]).toBe(alpha)
})

test('a curtain runs through the whole height and leaves the rest clear', () => {
  const picture = drawAlone(curtains, { density: 1, barWidth: 0.1, randWidth: 0 }, { time: 0 })
  // The bar is a tenth of 2.2 frames wide; at 0.61 of the height it has the lightest colour, at 42.5 percent.
  expect(pixelAt(picture, 160, 0.61 * 180)).toEqual(about(192, 192, 192, 108))
  expect(paintedBounds(picture, (_r, _g, _b, a) => a > 0)).toEqual([125, 0, 195, 180])
})
