import type { ProductionRundownState, ProductionTimer } from './production-records'
import { elapsedSeconds, remainingSeconds } from './production-timers'
import { formatHMS } from './time-texts'

/** Seconds that are left when a countdown begins to warn. */
const WARNING = 60

function countdown(timer: ProductionTimer, now: number) {
  const seconds = remainingSeconds(timer, now)
  return {
    text: formatHMS(seconds, true),
    isOvertime: seconds < 0,
    isWarning: timer.status === 'running' && seconds >= 0 && seconds <= WARNING,
    status: timer.status,
  }
}

/** What the crew reads in large figures: the extra timer while it is active, else the current block's. */
export function computeActiveTimerInfo({ rundown, activeIndex, timer, extra }: ProductionRundownState, now: number) {
  const next = rundown[activeIndex + 1]
  const end = 'Fin del evento'
  if (!extra.active) {
    const label = rundown[activeIndex]?.title ?? 'SIN BLOQUE'
    const nextLabel = next ? `${next.title} (${formatHMS(next.durationSec ?? 0)})` : end
    return { label, nextLabel, ...countdown(timer, now), isExtra: false }
  }
  const shared = { nextLabel: next?.title ?? end, isExtra: true }
  if (extra.mode !== 'countup') {
    return { label: extra.label || 'CUENTA REGRESIVA', ...shared, ...countdown(extra, now) }
  }
  return {
    label: extra.label || 'TIEMPO TRANSCURRIDO',
    ...shared,
    text: formatHMS(elapsedSeconds(extra, now)),
    isOvertime: false,
    isWarning: false,
    status: extra.status,
  }
}
