import { expect, test } from 'vitest'
import type { Layer } from '#core/model/layer'
import { drawAlone, pixelAt } from '#layers/draw-alone'
import { gradient } from './gradient'

// In these colours a position on the ramp from 0 to 1 reads as a grey from 0 to 200.
const palette = ['#000000', '#646464', '#c8c8c8']
const [w, h] = [320, 180]

test.each<[string, Partial<Layer>, number, [x: number, y: number, grey: number][]]>([
  [
    'straight',
    { gradAngle: 0 },
    0,
    [
      [160, 90, 100],
      [0, 90, 60],
      [319, 10, 140],
    ],
  ],
  [
    'downwards',
    { gradAngle: 90 },
    0,
    [
      [10, 90, 100],
      [300, 0, 78],
      [10, 179, 122],
    ],
  ],
  ['travelling', { gradAngle: 0 }, 1, [[160, 90, 150]]],
  ['travelling back', { gradAngle: 0, rampShift: -1 }, 1, [[160, 90, 50]]],
  [
    'there and back',
    { gradAngle: 0, gradType: 'mirror' },
    0,
    [
      [160, 90, 0],
      [0, 90, 79],
      [319, 90, 79],
    ],
  ],
  [
    'around',
    { gradAngle: 0, gradType: 'conic' },
    0,
    [
      [160, 179, 50],
      [0, 90, 100],
      [160, 0, 150],
    ],
  ],
  [
    'from a centre',
    { gradType: 'radial' },
    0,
    [
      [160, 117, 0],
      [160, 179, 51],
    ],
  ],
  ['of an unknown type', { gradAngle: 0, gradType: 'spiral' }, 0, [[0, 90, 60]]],
])('a ramp %s', (_, fields, time, points) => {
  const picture = drawAlone(gradient, fields, { w, h, time, palette })
  for (const [x, y, grey] of points) {
    const [red = 0, , , alpha] = pixelAt(picture, x, y)
    expect(Math.abs(red - grey), `${red} at ${x}, ${y}`).toBeLessThanOrEqual(3)
    expect(alpha).toBe(255)
  }
})
