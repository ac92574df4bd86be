/*
 * Checks `loadOf` with fixed figures, with and without the host's.
 */
import { expect, test } from 'vitest'
import { loadOf } from './machine-load'

const second = { frames: 30, milliseconds: 300, span: 1000 }

test('without the host the drawing itself tells how hard the machine works', () => {
  // 300 ms over 30 frames is 10 of 33.3 ms, so 30 %; the processor counts as 0.62 of that.
  expect(loadOf(second, 30, undefined, 50 * 1_048_576)).toEqual({ fps: 30, cpu: 18.6, gpu: 30, ram: 50, isHigh: false })
})

test('the figures of the host come first, except a graphics card that says nothing', () => {
  const host = { cpuPct: 80, gpuPct: 0.1, ramMB: 900 }
  expect(loadOf(second, 30, host)).toEqual({ fps: 30, cpu: 80, gpu: 30, ram: 900, isHigh: true })
})

test('too few frames are a high load', () => {
  // 20 lies below 0.72 * 30 = 21.6.
  expect(loadOf({ frames: 20, milliseconds: 100, span: 1000 }, 30)).toMatchObject({ fps: 20, isHigh: true })
})
