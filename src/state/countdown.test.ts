/*
 * Runs the live countdown on a clock that stands still until a test moves it, so the seconds shown
 * can be compared exactly. Before each test the clock is replaced and the countdown reset;
 * afterwards the real one is put back. The last test hands the countdown to a second window's
 * state through a sync message.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { chance } from '#model/basics/chance'
import { nothingShown } from '#model/desk/shown-state'
import { countdownSeconds, countdownSyncOf, followCountdown } from '#model/scenes/countdown'
import {
  getLiveCountdownElapsedSec,
  resetLiveCountdown,
  setLiveCountdownElapsedSec,
  togglePauseLiveCountdown,
} from './countdown'
import { state } from './state'

const original = { ...chance }
/**
 * In milliseconds. It isn't set back between tests, as only differences count.
 */
let now = 50_000
const pass = (seconds: number) => {
  now += seconds * 1000
}
beforeEach(() => {
  chance.monotonic = () => now
  resetLiveCountdown()
})
afterEach(() => {
  Object.assign(chance, original)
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
  expect(getLiveCountdownElapsedSec()).toBe(32)
})

test('it never shows less than nothing', () => {
  setLiveCountdownElapsedSec(-5)
  expect(getLiveCountdownElapsedSec()).toBe(0)
})

test.each([false, true])('a window that hears of the countdown late shows the same second (paused: %s)', (paused) => {
  setLiveCountdownElapsedSec(10)
  if (paused) togglePauseLiveCountdown()
  const told = countdownSyncOf(state)
  // The message is 0.4 s old when it is followed: running, both windows end at 10 + 0.4 + 5 =
  // 15.4, paused, both at 10.
  pass(0.4)
  const window = nothingShown()
  followCountdown(window, told)
  pass(5)
  expect(countdownSeconds(window)).toBeCloseTo(getLiveCountdownElapsedSec())
})
