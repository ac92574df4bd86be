import { chance } from './chance'

export interface CountdownState {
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
