/*
 * Ties the scene model's countdown to the desk's shared state. Toggling the pause sets the seconds
 * just read again, so the count goes on without a jump.
 */
import { countdownSeconds, setCountdown } from '#model/scenes/countdown'
import { state } from './state'

export const getLiveCountdownElapsedSec = (): number => countdownSeconds(state)

export const resetLiveCountdown = (): void => setCountdown(state, 0, false)

export const setLiveCountdownElapsedSec = (seconds: number): void =>
  setCountdown(state, seconds, state.countdownState.paused)

export const togglePauseLiveCountdown = (): void =>
  setCountdown(state, countdownSeconds(state), !state.countdownState.paused)
