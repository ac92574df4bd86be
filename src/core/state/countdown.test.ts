/*
 * Checks the live countdown against a clock that moves only when a test calls pass, so a minute
 * goes by without waiting.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { chance } from '#core/model/chance'
import {
  getLiveCountdownElapsedSec,
  resetLiveCountdown,
  setLiveCountdownElapsedSec,
  togglePauseLiveCountdown,
} from './countdown'

const { monotonic } = chance
let now = 50_000
const pass = (seconds: number) => {
  now += seconds * 1000
}
beforeEach(() => {
  // Replaced before the reset, so that a start time read there comes from the same clock.
  chance.monotonic = () => now
  resetLiveCountdown()
})
afterEach(() => {
  chance.monotonic = monotonic
})

test('a paused countdown shows what it is set to and counts on from there', () => {
  pass(12.5)
  togglePauseLiveCountdown()
  pass(60)
  expect(getLiveCountdownElapsedSec()).toBe(12.5)
  setLiveCountdownElapsedSec(30)
  pass(60)
  expect(getLiveCountdownElapsedSec()).toBe(30)
  togglePauseLiveCountdown()
  pass(2)
  // The 60 paused seconds add nothing: 30 set plus 2 running give 32.
  expect(getLiveCountdownElapsedSec()).toBe(32)
})

test('it never shows less than nothing', () => {
  setLiveCountdownElapsedSec(-5)
  expect(getLiveCountdownElapsedSec()).toBe(0)
})
