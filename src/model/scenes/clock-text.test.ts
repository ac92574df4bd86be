/*
 * Pins the rounding of both clock texts: countdowns round up, clip times are cut.
 */
import { expect, test } from 'vitest'
import { fmtMediaSec, formatClockSeconds } from './clock-text'

// Without an hours field whole hours drop out: 3700 leaves 100 seconds, read as 01:40.
test.each([
  [299.2, 'MM:SS', '05:00'],
  [0.2, 'MM:SS', '00:01'],
  [-3, 'MM:SS', '00:00'],
  [3700, 'MM:SS', '01:40'],
  [3700, 'HH:MM:SS', '01:01:40'],
  [3700, 'SS', '3700s'],
  [65, 'another', '01:05'],
])('%d s as %s reads %s', (seconds, format, text) => {
  expect(formatClockSeconds(seconds, format)).toBe(text)
})

// Minutes may pass 59 here.
test.each([
  [-1, false, '00:00'],
  [Number.NaN, true, '00:00.0'],
  [3725, false, '62:05'],
  [125.67, true, '02:05.6'],
])('%d s of a clip, with tenths: %s, read %s', (seconds, hasTenths, text) => {
  expect(fmtMediaSec(seconds, hasTenths)).toBe(text)
})
