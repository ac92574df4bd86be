import type { StageColor } from '#model/stage-records'
import { drawFittedMultilineSector } from './fitted-text'
import { blink, MONO, type StageFrame, write } from './frame'
import type { StageTimes } from './header'

const colours: Record<StageColor, string> = { amber: '#fbbf24', red: '#f87171', emerald: '#4ade80', sky: '#38bdf8' }

/** One thing over the whole display, for as long as the stage control wants it. Answers whether there is one. */
export function drawTakeover(frame: StageFrame, times: StageTimes): boolean {
  switch (times.control.takeoverMode) {
    case 'clock':
      drawClock(frame, times)
      return true
    case 'countdown':
      drawCountdown(frame, times)
      return true
    case 'message':
      drawMessage(frame, times)
      return true
    default:
      return false
  }
}

function drawClock({ ctx, w, h }: StageFrame, { clock, clockColour }: StageTimes): void {
  write(ctx, 'HORA ACTUAL', w / 2, 0.2 * h, { size: Math.round(0.055 * h), colour: '#38bdf8' })
  const size = Math.round(Math.min(0.19 * w, 0.36 * h))
  write(ctx, clock, w / 2, 0.53 * h, { size, colour: clockColour, weight: '900', family: MONO })
}

function drawCountdown({ ctx, w, h, time }: StageFrame, times: StageTimes): void {
  const { control, timer, clock, clockColour, timerColour } = times
  const label = (timer.label || 'TIEMPO EN CURSO').toUpperCase()
  write(ctx, label, w / 2, 0.17 * h, { size: Math.round(0.052 * h), colour: '#38bdf8' })
  const isDark = timer.isOvertime && control.overtimeBlink !== false && blink(time, control.overtimeBlinkSec) < -0.2
  if (!isDark) {
    const size = Math.round(Math.min(0.21 * w, 0.4 * h))
    const colour = timer.isOvertime ? '#ef4444' : timer.isWarning ? '#fbbf24' : timerColour
    write(ctx, timer.display, w / 2, 0.5 * h, { size, colour, weight: '900', family: MONO })
  }
  const size = Math.round(0.044 * h)
  write(ctx, `🕒 ${clock}`, w / 2, 0.85 * h, { size, colour: clockColour, weight: '700', family: MONO })
}

function drawMessage({ ctx, w, h, time, margin }: StageFrame, { control, clock }: StageTimes): void {
  const { text, colorKey, blink: blinks, blinkSec } = control.message
  const size = Math.round(0.045 * h)
  write(ctx, `💬 MENSAJE A ESCENARIO · ${clock}`, w / 2, 0.16 * h, { size, colour: '#94a3b8' })
  if (blinks && blink(time, blinkSec) < -0.35) return
  const words = {
    text: (text || 'ATENCIÓN ESCENARIO').toUpperCase(),
    weight: '900',
    basePx: Math.round(0.11 * h),
    color: colours[colorKey] ?? colours.amber,
  }
  drawFittedMultilineSector(ctx, [words], { x: 1.5 * margin, y: 0.26 * h, w: w - 3 * margin, h: 0.56 * h }, 0.35)
}
