import { clamp } from '#model/basics/arithmetic'
import type { ProductionRundownState, ProductionStep } from './production-records'
import {
  playOrPause,
  playOrPauseCountUp,
  startedAt,
  stoppedAt,
  withMoreElapsed,
  withMoreTime,
} from './production-timers'

type Before = ProductionRundownState

const timerOf = ({ rundown, activeIndex, extra }: Before) => (extra.active ? extra.mode : rundown[activeIndex]?.id)

/** Who presses means the timer that was seen, and not the one that others have put in its place. */
export const forTimerIn =
  (seen: Before, step: ProductionStep): ProductionStep =>
  (before) =>
    timerOf(before) === timerOf(seen) ? step(before) : before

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
export function adjustCustomMinutes(before: Before, direction: -1 | 1, minutes = before.stepMinutes): Before {
  const { timer, extra } = before
  const seconds = direction * 60 * minutes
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
