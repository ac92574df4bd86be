/*
 * Checks the ramps of `gradient` in three ways: by the grey at chosen points, by how evenly they
 * move, and against the same ramp filled directly by the canvas. The grey palette turns a colour
 * back into a position, so expected values can be calculated.
 */
import { expect, test } from 'vitest'
import type { Drawing } from '#draw/drawing'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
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

test.each(['linear', 'mirror', 'radial'])('a %s ramp moves evenly, also where it starts over', (gradType) => {
  const at = (time: number) => drawAlone(gradient, { gradAngle: 0, gradType, rampScale: 1.5 }, { w, h, time, palette })
  // Sixty steps of a thirtieth of a second. A hard jump from the end of the ramp to its start
  // would change a pixel by close to 200.
  const steps = Array.from({ length: 60 }, (_, i) => difference(at(1 + i / 30), at(1 + (i + 1) / 30)).most)
  expect(Math.max(...steps)).toBeLessThan(60)
})

test.each([
  ['linear', 0],
  ['mirror', 0.7],
  ['radial', 0],
])('a %s ramp looks like one filled at full size', (gradType, angle) => {
  const [width, height, time] = [1280, 720, 1]
  const plain: Drawing = ({ ctx, overscan, ramp }) => {
    // Half the length of the gradient line, a quarter of the diagonal of the overscanned frame.
    const reach = (0.5 * Math.hypot(overscan.w, overscan.h)) / 2
    const [dx, dy] = [reach * Math.cos(angle), reach * Math.sin(angle)]
    const fill =
      gradType === 'radial'
        ? ctx.createRadialGradient(
            width * (0.5 + 0.15 * Math.sin(0.6)),
            height * (0.5 + 0.15 * Math.cos(0.5)),
            0,
            width / 2,
            height / 2,
            (0.85 * width) / 2,
          )
        : ctx.createLinearGradient(width / 2 - dx, height / 2 - dy, width / 2 + dx, height / 2 + dy)
    for (let stop = 0; stop <= 16; stop++) {
      // The positions run from 0.25 to 2.25: two passes for a `rampScale` of 2, moved on by the
      // quarter that one second brings.
      const position = stop / 8 + 0.25
      // The canvas blends straight between stops, so 17 of them follow the bends of the ramp only
      // if those fall on eighths or are slight.
      fill.addColorStop(stop / 16, ramp(gradType === 'mirror' ? Math.abs(((2 * position) % 2) - 1) : position))
    }
    ctx.fillStyle = fill
    ctx.fillRect(0, 0, width, height)
  }
  // The layer takes degrees, while the comparison above calculates in radians.
  const fields = { gradType, gradAngle: (180 / Math.PI) * angle, rampScale: 2 }
  const alone = { w: width, h: height, time, palette: ['#06121f', '#0f766e', '#f59e0b', '#ffffff'] }
  const apart = difference(drawAlone(gradient, fields, alone), drawAlone(plain, fields, alone))
  // The mean keeps the whole picture close, while single pixels may be up to 15 apart.
  expect(apart.mean).toBeLessThan(0.6)
  expect(apart.most).toBeLessThan(16)
})
