import { chance } from '#model/basics/chance'
import { twoDigits } from '#model/scenes/clock-text'
import type { StageControlState, StageTimerState } from './stage-records'

/** The stage timer as displays and phones show it. */
export interface StageTimerInfo {
  active: boolean
  /** "05:00", from an hour "01:05:00", past its end "+00:12". */
  display: string
  isOvertime: boolean
  isWarning: boolean
  label: string
  status: StageTimerState['status']
}

/** Seconds that are left when a timer begins to warn. */
const WARNING = 120

function timeText(seconds: number): string {
  const whole = Math.floor(Math.abs(seconds))
  const minutes = `${twoDigits(Math.floor((whole % 3600) / 60))}:${twoDigits(whole % 60)}`
  return whole >= 3600 ? `${twoDigits(Math.floor(whole / 3600))}:${minutes}` : minutes
}

const remainingTime = (seconds: number) => ({
  display: (seconds < 0 ? '+' : '') + timeText(seconds),
  isOvertime: seconds < 0,
  isWarning: seconds >= 0 && seconds <= WARNING,
})

const DAY = 86_400
/** Seconds past a time of day after which the one of tomorrow is meant. */
const LONGEST_OVERTIME = 21_600

/** Seconds until a time of day, also when midnight lies between. */
function untilClock(time: string, now: Date): number {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map((part) => Number.parseInt(part, 10) || 0)
  const passed = now.getHours() * 3600 + now.getMinutes() * 60 + now.getSeconds()
  const remaining = hours * 3600 + minutes * 60 + seconds - passed
  if (remaining < -LONGEST_OVERTIME) return remaining + DAY
  return remaining > DAY - LONGEST_OVERTIME ? remaining - DAY : remaining
}

/** Each window works it out from the stored times and the clock that all share: a running timer needs no messages. */
export function computeLiveStageTimerInfo({ timer }: Readonly<StageControlState>): StageTimerInfo {
  const { active, mode, status, label } = timer
  const now = chance.monotonic()
  const isRunning = status === 'running'
  const still = { active, status, isOvertime: false, isWarning: false }

  if (!active) {
    return { ...still, status: 'stopped', display: timeText(timer.remainingSec || 0), label: label || 'EN ESPERA' }
  }
  if (mode === 'countup') {
    const running = isRunning && timer.startedAtMs ? (now - timer.startedAtMs) / 1000 : 0
    return { ...still, display: timeText(timer.elapsedSec + running), label: label || 'TIEMPO TRANSCURRIDO' }
  }
  if (mode === 'target_time') {
    const target = timer.targetClockStr || '12:00:00'
    const remaining = untilClock(target, new Date(chance.wallClock()))
    return { active, status: 'running', ...remainingTime(remaining), label: label || `HASTA ${target}` }
  }
  const remaining =
    isRunning && timer.targetEndMs ? (timer.targetEndMs - now) / 1000 : (timer.remainingSec ?? timer.durationSec ?? 0)
  return { active, status, ...remainingTime(remaining), label: label || 'CUENTA REGRESIVA' }
}
