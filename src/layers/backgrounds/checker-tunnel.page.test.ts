/*
 * Draws the tunnel on its own and compares the pixels. The cases pin down how fields are rounded
 * and limited, that the picture runs on smoothly in time, and that it still fills the frame from a
 * centre outside it.
 */
import { expect, test } from 'vitest'
import { difference, drawAlone } from '#testing/draw-alone'
import { checkerTunnel } from './checker-tunnel'

test.each([
  [{ radialSegs: 37 }, { radialSegs: 38 }],
  [{ radialSegs: 10 }, { radialSegs: 12 }],
  [{ radialSegs: 0 }, { radialSegs: 36 }],
  [{ depthRings: 5 }, { depthRings: 8 }],
  [{ colorTint: 0.04 }, {}],
])('%j draws as %j', (fields, same) => {
  // Fields land on the same drawn value: 37 / 2 rounds to 19 pairs, so 38 cells; a tint of 0.04
  // stays under the limit of 0.05.
  expect(difference(drawAlone(checkerTunnel, fields), drawAlone(checkerTunnel, same)).most).toBe(0)
})

test.each([{ travelSpeed: 1.4 }, { travelSpeed: -1.4 }, { travelSpeed: 1.4, depthRings: 8, tunnelCurve: 0.1 }])(
  'the pattern never jumps with %j',
  (fields) => {
    // Every 0.51 s the rings have moved by one and the colours change places.
    const cycle = 1 / (1.4 * 1.4)
    for (const change of [cycle, 2 * cycle, 3 * cycle]) {
      const [before, after] = [-1e-6, 1e-6].map((by) => drawAlone(checkerTunnel, fields, { time: change + by }))
      expect(difference(before, after).most).toBeLessThan(8)
    }
    // Half a cycle moves the rings by half a ring. Without this check a picture that stands still
    // would pass too.
    const [now, later] = [1, 1 + cycle / 2].map((time) => drawAlone(checkerTunnel, fields, { time }))
    expect(difference(now, later).mean).toBeGreaterThan(20)
  },
)

test('a centre outside the frame still fills it with cells', () => {
  const { data } = drawAlone(checkerTunnel, { centerX: -1, centerY: 2, colorTint: 1, grungeAmt: 0 })
  const reds = data.filter((_, i) => i % 4 === 0)
  const light = reds.filter((red) => red > 60).length / reds.length
  expect(Math.abs(light - 0.5)).toBeLessThan(0.2)
})
