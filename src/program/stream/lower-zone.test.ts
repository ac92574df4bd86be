/*
 * Checks the room for text in a frame of 1920 by 1080, with the logo in various places, against
 * sums worked out by hand.
 */
import { expect, test } from 'vitest'
import { nothingShown } from '#model/desk/shown-state'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { getStreamLowerZoneBounds } from './lower-zone'

// Without a picture the logo is 118.8 high and 1.8 times as wide, 213.84. At 10 % its right edge
// is 192 + 106.92, and a gap of 30 makes 328.92. The last logo would leave just 153.6 to 346.8, so
// the zone falls back to 5 and 95 % of the width.
test.each<[string, Partial<StreamOutputConfig>, margin: number | undefined, left: number, right: number]>([
  ['a logo above it', {}, undefined, 96, 1824],
  ['a margin of its own', {}, 8, 153.6, 1766.4],
  ['a logo at its left', { bugX: 10, bugY: 90 }, undefined, 328.92, 1824],
  ['a logo at its right', { bugX: 90, bugY: 90 }, undefined, 96, 1591.08],
  ['a low logo that is off', { bugX: 10, bugY: 90, bugEnabled: false }, undefined, 96, 1824],
  ['a logo that leaves it less than a quarter', { bugX: 50, bugY: 80, bugScale: 0.6 }, 8, 96, 1824],
])('the lower zone with %s', (_, config, margin, left, right) => {
  const live = nothingShown()
  Object.assign(live.streamOutputConfig, config)
  const zone = getStreamLowerZoneBounds(1920, 1080, live, margin)
  expect(zone.leftPx).toBeCloseTo(left)
  expect(zone.rightPx).toBeCloseTo(right)
  expect(zone.bottomSafePx).toBeCloseTo(54)
})
