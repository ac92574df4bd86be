import { clamp } from '#model/basics/arithmetic'
import type { ProductionRundownState } from './production-records'
import {
  playOrPause,
  playOrPauseCountUp,
  startedAt,
  stoppedAt,
  withMoreElapsed,
  withMoreTime,
} from './production-timers'

type Before = ProductionRundownState

const durationAt = ({ rundown }: Before, index: number): number => rundown[index]?.durationSec ?? 0

/** The timer of the current block, with its whole time. */
export const withBlockTimer = (before: Before): Before => ({
  ...before,
  timer: stoppedAt(durationAt(before, before.activeIndex)),
})

export function toggleTimerPlayPause(before: Before, now: number): Before {
  const { timer, extra } = before
  if (!extra.active) return { ...before, timer: playOrPause(timer, now) }
  return { ...before, extra: extra.mode === 'countup' ? playOrPauseCountUp(extra, now) : playOrPause(extra, now) }
}

/** Ends the extra timer; without one the current block has its whole time again. */
export const resetCurrentTimer = (before: Before): Before =>
  before.extra.active
    ? { ...before, extra: { ...before.extra, active: false, status: 'stopped' } }
    : withBlockTimer(before)

/** One step more or less. */
export function adjustCustomMinutes(before: Before, direction: -1 | 1): Before {
  const { timer, extra, stepMinutes } = before
  const seconds = direction * 60 * stepMinutes
  if (!extra.active) return { ...before, timer: withMoreTime(timer, seconds) }
  return { ...before, extra: extra.mode === 'countup' ? withMoreElapsed(extra, seconds) : withMoreTime(extra, seconds) }
}

export const updateStepMins = (before: Before, typed: string): Before => ({
  ...before,
  stepMinutes: clamp(Number(typed) || 1, 1, 120),
})

/** Makes a block the current one; it runs from `now` when that is given. */
export function selectCue(before: Before, index: number, now?: number): Before {
  if (!before.rundown[index]) return before
  const seconds = durationAt(before, index)
  return {
    ...before,
    activeIndex: index,
    extra: { ...before.extra, active: false },
    timer: now === undefined ? stoppedAt(seconds) : startedAt(seconds, now),
  }
}

export const nextCue = (before: Before): Before => selectCue(before, before.activeIndex + 1)
export const prevCue = (before: Before): Before => selectCue(before, before.activeIndex - 1)
