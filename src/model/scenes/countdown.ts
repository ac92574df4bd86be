import { chance } from '#model/basics/chance'

interface CountdownState {
  paused: boolean
  pausedElapsedSec: number
}

/** The clock that all countdowns of a window share. */
export interface CountdownClock {
  /** When it began, on the monotonic clock. */
  countdownEpoch: number
  countdownState: CountdownState
}

export function countdownSeconds({ countdownEpoch, countdownState }: Readonly<CountdownClock>): number {
  const seconds = countdownState.paused ? countdownState.pausedElapsedSec : (chance.monotonic() - countdownEpoch) / 1000
  return Math.max(0, seconds || 0)
}

/** Makes the clock show these seconds, running or paused. */
export function setCountdown(clock: CountdownClock, seconds: number, paused: boolean): void {
  const elapsed = Math.max(0, seconds || 0)
  clock.countdownEpoch = chance.monotonic() - elapsed * 1000
  clock.countdownState = { paused, pausedElapsedSec: elapsed }
}

/** What one window tells the others of its countdown. */
export interface CountdownSync {
  paused: boolean
  elapsedSec: number
  /** On the monotonic clock, which all windows share. */
  toldAt: number
}

export const countdownSyncOf = (clock: Readonly<CountdownClock>): CountdownSync => ({
  paused: clock.countdownState.paused,
  elapsedSec: countdownSeconds(clock),
  toldAt: chance.monotonic(),
})

/** Shows the same second as the window that told: a busy window hears it late, while the countdown runs on. */
export function followCountdown(clock: CountdownClock, { paused, elapsedSec, toldAt }: CountdownSync): void {
  const delay = Math.max(0, chance.monotonic() - toldAt) / 1000
  setCountdown(clock, paused ? elapsedSec : elapsedSec + delay, paused)
}
