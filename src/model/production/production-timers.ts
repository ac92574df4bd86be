/*
 * Keeps time without ticking: a running timer stores the moment it ends, or began if it counts up,
 * and readers work out the seconds from the shared clock. While it is stopped or paused the stored
 * seconds count instead. Pausing turns the moment into seconds and playing turns them back.
 */
import type { ProductionExtraTimer, ProductionTimer } from './production-records'

/** All devices change what they show at the same moment, so timers begin and end with whole seconds. */
const secondOf = (time: number): number => Math.floor(time / 1000)

/**
 * Negative seconds give a moment in the past, as overtime and counting up need.
 */
const after = (seconds: number, now: number): number => 1000 * (secondOf(now) + Math.round(seconds))

/**
 * May fall below zero. During a run `remainingSec` is out of date, so callers have to ask here.
 */
export function remainingSeconds({ status, remainingSec, targetEndTimestamp }: ProductionTimer, now: number): number {
  const isRunning = status === 'running' && targetEndTimestamp !== null
  return isRunning ? Math.ceil(targetEndTimestamp / 1000) - secondOf(now) : remainingSec
}

export function elapsedSeconds({ status, elapsedSec, startTimestamp }: ProductionExtraTimer, now: number): number {
  const isRunning = status === 'running' && startTimestamp !== null
  return isRunning ? Math.max(0, secondOf(now) - secondOf(startTimestamp)) : elapsedSec
}

export const stoppedAt = (seconds: number): ProductionTimer => ({
  status: 'stopped',
  remainingSec: seconds,
  targetEndTimestamp: null,
})

export const startedAt = (seconds: number, now: number): ProductionTimer => ({
  status: 'running',
  remainingSec: seconds,
  targetEndTimestamp: after(seconds, now),
})

export const playOrPause = <T extends ProductionTimer>(timer: T, now: number): T =>
  timer.status === 'running'
    ? { ...timer, status: 'paused', remainingSec: remainingSeconds(timer, now), targetEndTimestamp: null }
    : { ...timer, status: 'running', targetEndTimestamp: after(timer.remainingSec, now) }

/**
 * With 120 s elapsed, the start is set 120 s before now.
 */
export const playOrPauseCountUp = (extra: ProductionExtraTimer, now: number): ProductionExtraTimer =>
  extra.status === 'running'
    ? { ...extra, status: 'paused', elapsedSec: elapsedSeconds(extra, now), startTimestamp: null }
    : { ...extra, status: 'running', startTimestamp: after(-extra.elapsedSec, now) }

/**
 * Null stays null: a timer that doesn't run has no moment to move.
 */
const moved = (time: number | null, seconds: number) => time && time + 1000 * seconds

/**
 * Changes both fields, so it works whether the timer runs or not.
 */
export const withMoreTime = <T extends ProductionTimer>(timer: T, seconds: number): T => ({
  ...timer,
  remainingSec: timer.remainingSec + seconds,
  targetEndTimestamp: moved(timer.targetEndTimestamp, seconds),
})

/**
 * More elapsed time means an earlier start, hence the minus.
 */
export const withMoreElapsed = (extra: ProductionExtraTimer, seconds: number): ProductionExtraTimer => ({
  ...extra,
  elapsedSec: Math.max(0, extra.elapsedSec + seconds),
  startTimestamp: moved(extra.startTimestamp, -seconds),
})
