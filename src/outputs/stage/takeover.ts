/*
 * Draws a clock, a countdown or a message over the whole stage display, as the control's
 * takeoverMode asks, and answers whether it drew one. Sizes and heights are shares of the frame,
 * so one layout serves displays of different shapes. Single lines pass through a helper that
 * shrinks them to the width; the text of a message is fitted into a rectangle instead.
 */
import type { StageColor } from '#model/stage/stage-records'
import { fitText } from '#program/slide-text/face'
import { drawFittedMultilineSector } from './fitted-text'
import { blink, MONO, type StageFrame, type Writing, write } from './frame'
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

/** In the middle of the display, and as much smaller as its width asks for. */
function writeAcross({ ctx, w, margin }: StageFrame, text: string, y: number, writing: Writing): void {
  // These defaults serve the measuring only: write gets the writing as it came, so what it takes
  // for a missing weight or family has to be the same face, or the measured width would not hold.
  const { weight = '800', family = 'Inter' } = writing
  const { size } = fitText(text, { family, weight }, writing.size, w - 2 * margin)
  write(ctx, text, w / 2, y, { ...writing, size })
}

function drawClock(frame: StageFrame, { clock, clockColour }: StageTimes): void {
  const { w, h } = frame
  writeAcross(frame, 'HORA ACTUAL', 0.2 * h, { size: Math.round(0.055 * h), colour: '#38bdf8' })
  // The smaller share wins: on 1920 by 1080, 0.19 of the width is 365 and 0.36 of the height is
  // 389, so the width decides.
  const size = Math.round(Math.min(0.19 * w, 0.36 * h))
  writeAcross(frame, clock, 0.53 * h, { size, colour: clockColour, weight: '900', family: MONO })
}

function drawCountdown(frame: StageFrame, times: StageTimes): void {
  const { w, h, time } = frame
  const { control, timer, clock, clockColour, timerColour } = times
  const label = (timer.label || 'TIEMPO EN CURSO').toUpperCase()
  writeAcross(frame, label, 0.17 * h, { size: Math.round(0.052 * h), colour: '#38bdf8' })
  // Only the large figures go dark in overtime; label and clock stay. A missing overtimeBlink
  // counts as on, just false turns it off.
  const isDark = timer.isOvertime && control.overtimeBlink !== false && blink(time, control.overtimeBlinkSec) < -0.2
  if (!isDark) {
    const size = Math.round(Math.min(0.21 * w, 0.4 * h))
    const colour = timer.isOvertime ? '#ef4444' : timer.isWarning ? '#fbbf24' : timerColour
    writeAcross(frame, timer.display, 0.5 * h, { size, colour, weight: '900', family: MONO })
  }
  const size = Math.round(0.044 * h)
  writeAcross(frame, `🕒 ${clock}`, 0.85 * h, { size, colour: clockColour, weight: '700', family: MONO })
}

function drawMessage(frame: StageFrame, { control, clock }: StageTimes): void {
  const { ctx, w, h, time, margin } = frame
  const { text, colorKey, blink: blinks, blinkSec } = control.message
  const size = Math.round(0.045 * h)
  writeAcross(frame, `💬 MENSAJE A ESCENARIO · ${clock}`, 0.16 * h, { size, colour: '#94a3b8' })
  // The heading is drawn already, so a blinking message loses only its own text in this frame.
  if (blinks && blink(time, blinkSec) < -0.35) return
  const words = {
    text: (text || 'ATENCIÓN ESCENARIO').toUpperCase(),
    weight: '900',
    basePx: Math.round(0.11 * h),
    color: colours[colorKey] ?? colours.amber,
  }
  drawFittedMultilineSector(ctx, [words], { x: 1.5 * margin, y: 0.26 * h, w: w - 3 * margin, h: 0.56 * h }, 0.35)
}
