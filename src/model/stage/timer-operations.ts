/*
 * Works out the next stage record for each thing that can be done with the timer. While it runs, a
 * countdown is held as the clock reading of its end and a count up as that of its start; at rest
 * both are held as seconds. Starting turns seconds into readings, pausing turns them back, and the
 * other steps must change whichever of the two counts at the time.
 */
import { chance } from '#model/basics/chance'
import type { StageControlState, StageTimerState } from './stage-records'

type Before = Readonly<StageControlState>

const withTimer = (before: Before, changes: Partial<StageTimerState>): StageControlState => ({
  ...before,
  timer: { ...before.timer, ...changes },
})

/**
 * Uses the monotonic clock, as the display does; a wall clock reading here would not match it.
 */
const inSeconds = (seconds: number) => chance.monotonic() + 1000 * seconds

const running = { active: true, status: 'running' } as const

export const startCountdown = (before: Before, seconds: number, label = before.timer.label): StageControlState =>
  withTimer(before, {
    ...running,
    mode: 'countdown',
    label,
    durationSec: seconds,
    remainingSec: seconds,
    targetEndMs: inSeconds(seconds),
  })

const startCountUp = (before: Before, title: string): StageControlState =>
  withTimer(before, {
    ...running,
    mode: 'countup',
    label: title || 'TIEMPO TRANSCURRIDO',
    elapsedSec: 0,
    startedAtMs: chance.monotonic(),
  })

const countToTime = (before: Before, time: string): StageControlState => {
  // The chosen time goes into the label too, which replaces a name given before.
  const targetClockStr = time || '12:00:00'
  return withTimer(before, { ...running, mode: 'target_time', targetClockStr, label: `HASTA ${targetClockStr}` })
}

function pause({ mode, targetEndMs, startedAtMs, elapsedSec }: Readonly<StageTimerState>): Partial<StageTimerState> {
  const now = chance.monotonic()
  // Not held at zero: paused 12 seconds past its end, it keeps -12 and goes on in overtime from
  // there.
  if (mode === 'countdown') return { status: 'paused', remainingSec: (targetEndMs - now) / 1000 }
  // Adds this run to earlier ones: 49.9 seconds from before and 10 seconds now make 59.9.
  if (mode === 'countup') return { status: 'paused', elapsedSec: elapsedSec + (now - startedAtMs) / 1000 }
  return { status: 'paused' }
}

/** Pauses, goes on, or puts a stopped timer on the displays again. */
export function playOrPauseStageTimer(before: Before): StageControlState {
  const { active, status, remainingSec } = before.timer
  if (active && status === 'running') return withTimer(before, pause(before.timer))
  // A paused timer with nothing left goes on from 0, but one that is off the displays gets five
  // minutes, as it would otherwise begin at its end. Negative seconds are kept.
  const seconds = remainingSec || (active ? 0 : 300)
  // Sets both readings whatever the mode, since each mode reads only its own. The start must be
  // new, because elapsedSec already holds the earlier runs.
  return withTimer(before, { ...running, targetEndMs: inSeconds(seconds), startedAtMs: chance.monotonic() })
}

/** From its full length, without a change between running and paused. */
export function resetStageTimer(before: Before): StageControlState {
  const seconds = before.timer.durationSec || 300
  // At rest this is false, which spreads to nothing, so the readings stay and only the seconds go
  // back.
  const begun = before.timer.status === 'running' && {
    targetEndMs: inSeconds(seconds),
    startedAtMs: chance.monotonic(),
  }
  return withTimer(before, { remainingSec: seconds, elapsedSec: 0, ...begun })
}

/** Gives a countdown more or less time; it may step past its end. */
export function adjustStageTimerSec(before: Before, seconds: number): StageControlState {
  // The end moves while the timer runs, because remainingSec is not read then; at rest it is the
  // other way round. Sixty more seconds add 60000 to the end or 60 to the rest.
  const { mode, status, targetEndMs, remainingSec } = before.timer
  if (mode !== 'countdown') return before
  return withTimer(
    before,
    status === 'running'
      ? { targetEndMs: targetEndMs + 1000 * seconds }
      : { remainingSec: (remainingSec || 0) + seconds },
  )
}

/** Off the displays, also where it fills them. */
export const stopAndDisableStageTimer = (before: Before): StageControlState => ({
  ...withTimer(before, { active: false, status: 'stopped' }),
  takeoverMode: before.takeoverMode === 'countdown' ? 'normal' : before.takeoverMode,
})

const nameStageTimer = (before: Before, label: string): StageControlState => withTimer(before, { label })

export const timerOperations = {
  startCountdown,
  startCountUp,
  countToTime,
  playOrPauseStageTimer,
  resetStageTimer,
  adjustStageTimerSec,
  stopAndDisableStageTimer,
  nameStageTimer,
}
