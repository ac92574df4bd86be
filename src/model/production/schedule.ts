import type { ProductionCue, ProductionRundownState } from './production-records'
import { formatHMS, parseTimeToSeconds, secondsToTimeStr } from './time-texts'

const DAY = 86_400
const EARLY = 6 * 3600
const LATE = 18 * 3600

export interface ScheduledCue extends ProductionCue {
  calcStartStr: string
  calcEndStr: string
  /** Empty when the block begins where the one before it ends. */
  warningMsg: string
}

/** In the evening a time of the small hours is tomorrow's. */
function fixedStart(fixedTime: string, cursor: number): number {
  const time = parseTimeToSeconds(fixedTime)
  return time < EARLY && cursor > LATE ? time + DAY : time
}

function warning(gap: number, cursor: number): string {
  if (gap === 0) return ''
  const at = secondsToTimeStr(cursor)
  return gap < 0
    ? `Superposición: inicia ${formatHMS(gap)} antes (${at})`
    : `Bache libre: ${formatHMS(gap)} sin asignar (${at})`
}

/** When each block begins and ends, as planned. Past midnight the seconds go on. */
export function computeScheduleSummary({ eventStartTime, rundown }: ProductionRundownState) {
  const start = parseTimeToSeconds(eventStartTime || '19:00:00')
  let cursor = start
  let totalDurationSec = 0
  const cues = rundown.map((cue): ScheduledCue => {
    const { durationSec = 0, hasFixedTime, fixedTime } = cue
    const begin = hasFixedTime && fixedTime ? fixedStart(fixedTime, cursor) : cursor
    const warningMsg = warning(begin - cursor, cursor)
    cursor = begin + durationSec
    totalDurationSec += durationSec
    return { ...cue, calcStartStr: secondsToTimeStr(begin), calcEndStr: secondsToTimeStr(cursor), warningMsg }
  })
  return {
    cues,
    startStr: secondsToTimeStr(start),
    /** Gaps and overlaps don't move it. */
    endStr: secondsToTimeStr(start + totalDurationSec),
    cursorEndStr: secondsToTimeStr(cursor),
    totalDurationSec,
    hasWarning: cues.some(({ warningMsg }) => warningMsg !== ''),
  }
}
