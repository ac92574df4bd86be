/*
 * Draws the bands of the stage display: the message to the stage, the mirror of the main screen's
 * notices and the ribbon of the track on air. Each drawing function returns the height it takes,
 * or 0 when it has nothing to show, so that a caller can lay out the rest around it. Message and
 * notices hang from a top edge, the ribbon stands above a bottom edge. Sizes follow the frame's
 * text unit, with lower limits that keep the writing from getting too small.
 */
import { or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import { type NoticeKey, type Notices, noticeKeys } from '#model/notices/notice-records'
import { fmtMediaSec } from '#model/scenes/clock-text'
import type { StageColor } from '#model/stage/stage-records'
import { fitText, measureWithTracking } from '#program/slide-text/face'
import { drawFittedMultilineSector } from './fitted-text'
import { blink, drawBox, MONO, type StageFrame, type Writing, write } from './frame'
import { fitTitle } from './header'
import { isUrgent, type ProgramAudioTelemetry } from './what-plays'

const looks: Record<StageColor, { fill: string; stroke: string; text: string }> = {
  amber: { fill: '#451a03', stroke: '#fbbf24', text: '#fde68a' },
  red: { fill: '#450a0a', stroke: '#ef4444', text: '#fecaca' },
  emerald: { fill: '#052e16', stroke: '#22c55e', text: '#bbf7d0' },
  sky: { fill: '#082f49', stroke: '#38bdf8', text: '#bae6fd' },
}

/** The part of their width below which squeezed letters can't be read from the pulpit. */
const READABLE = 0.7

/** Writes into a band: on one line, squeezed where need be, or on several smaller ones. */
function writeInBand(
  { ctx, w, margin }: StageFrame,
  text: string,
  top: number,
  height: number,
  writing: Writing,
): void {
  const { size, colour, weight = '800' } = writing
  const room = w - 2 * margin
  // With 700 pixels of room, a text up to 1000 wide stays on one line and is squeezed; a longer
  // one is broken into lines.
  if (room >= READABLE * measureWithTracking(text, { family: 'Inter', weight }, size)) {
    write(ctx, text, w / 2, top + 0.53 * height, { ...writing, room })
    return
  }
  const lines = { text, weight, basePx: size, color: colour, lineHeight: 1.12 }
  drawFittedMultilineSector(ctx, [lines], { x: margin, y: top + 0.08 * height, w: room, h: 0.86 * height }, 0.1)
}

/** The message to the stage, which slides out from under the header. Each band answers the height that it takes. */
export function drawMessageBanner(frame: StageFrame, live: Readonly<ShownState>, top: number): number {
  const { ctx, w, time, text: unit } = frame
  const { progress, last } = live.stageMessageMotion
  const current = live.stageControlState.message
  // A message that was taken back may have lost its text already; the last one fills the band
  // while it slides out.
  const message = current.visible && current.text ? current : (last ?? current)
  if (progress <= 0.002 || !message.text) return 0

  // Fast at first, then slowing down: at a progress of 0.5 the band has come 0.875 of its way.
  const arrived = 1 - (1 - progress) ** 3
  const height = Math.round(54 * unit)
  const y = top - height * (1 - arrived)
  const look = looks[message.colorKey] ?? looks.amber
  const isDark = message.blink && blink(time, message.blinkSec) < -0.35
  ctx.save()
  ctx.beginPath()
  // The band starts a full height above the top edge, and this clip hides the part that would lie
  // over the header.
  ctx.rect(0, top, w, height * arrived + 2)
  ctx.clip()
  ctx.globalAlpha *= Math.min(1, 0.35 + 0.65 * arrived)
  drawBox(ctx, { x: 0, y, w, h: height }, { fill: isDark ? 'rgba(15,18,28,0.95)' : look.fill })
  drawBox(ctx, { x: 1, y: y + 1, w: w - 2, h: height - 2 }, { stroke: look.stroke })

  const writing = { size: Math.max(14, Math.round(28 * unit)), colour: look.text, weight: '900' }
  const words = message.text.toUpperCase()
  if (message.marquee) {
    const run = `   💬 ${words}     •   `
    // The lower limit also bounds the number of copies that the loop below draws.
    const length = Math.max(120, measureWithTracking(run, { family: 'Inter', weight: '900' }, writing.size))
    // Copies stand one length apart and the shift wraps at that same length, so the wrap can't be
    // seen. The first copy starts at or left of the edge, and the loop goes on past the right one.
    for (let x = -((time * 135 * unit) % length); x < w + length; x += length) {
      write(ctx, run, x, y + 0.53 * height, { ...writing, align: 'left' })
    }
  } else if (!isDark) {
    // A standing text vanishes in the dark phase of the blinking; a running one stays, and just
    // its band changes colour.
    writeInBand(frame, `💬 ${words}`, y, height, writing)
  }
  ctx.restore()
  // The visible part, not the full height, so what follows below can move along with the slide.
  return Math.round(height * arrived)
}

/** Each notice in one line. */
const lines: Record<NoticeKey, (notices: Readonly<Notices>) => readonly [sign: string, text: string]> = {
  vehicles: ({ vehicles }) => ['🚗', vehicles.text],
  kids: ({ kids }) => ['🧸', kids.text],
  ticker: ({ ticker }) => ['🚨', ticker.text],
  // An empty title or body drops out together with the colon.
  fullSlide: ({ fullSlide: { title, body } }) => ['📢', [title, body].filter(Boolean).join(': ')],
}

/** What the congregation reads on the main screen, if the preacher is to know it. */
export function drawNoticesMirror(frame: StageFrame, live: Readonly<ShownState>, top: number): number {
  const { mainNoticesState } = live
  if (!mainNoticesState.mirrorToPrompter) return 0
  const notices = noticeKeys
    .filter((key) => mainNoticesState[key].visible)
    .map((key) => lines[key](mainNoticesState))
    .filter(([, text]) => text)
    .map((line) => line.join(' '))
  if (notices.length === 0) return 0

  const { ctx, w, text: unit } = frame
  const height = Math.round(44 * unit)
  drawBox(ctx, { x: 0, y: top, w, h: height }, { fill: 'rgba(30, 27, 75, 0.94)' })
  drawBox(ctx, { x: 1, y: top + 1, w: w - 2, h: height - 2 }, { stroke: '#fbbf24', line: 1.5 })
  writeInBand(frame, `📺 EN PANTALLA:  ${notices.join('   •   ')}`, top, height, {
    size: Math.max(12, Math.round(22 * unit)),
    colour: '#fef08a',
  })
  return height
}

/** The track on air, above this edge. */
export function drawStageAudioBottomRibbon(frame: StageFrame, bottom: number, audio?: ProgramAudioTelemetry): number {
  if (!audio) return 0
  const { ctx, w, text: unit, margin } = frame
  // Sizes are meant for an edge at 720. There, with a text unit of 1, the ribbon is 36 high and
  // begins at 676, which leaves 8 below it.
  const scale = bottom / 720
  const height = Math.max(26, Math.round(36 * scale * Math.min(1.25, Math.max(0.8, unit))))
  const y = bottom - height - Math.round(8 * scale)
  const width = w - 2 * margin
  const urgent = isUrgent(audio)
  const ribbon = { x: margin, y, w: width, h: height }
  drawBox(ctx, ribbon, {
    radius: 7,
    fill: 'rgba(18, 11, 32, 0.94)',
    stroke: urgent ? '#ef4444' : '#a855f7',
    line: 1.8,
  })
  const played = Math.round((audio.progressPct / 100) * width)
  // A sliver of one or two pixels is left out, being narrower than the rounding of its corners.
  if (played > 2) {
    const fill = urgent ? 'rgba(239, 68, 68, 0.32)' : 'rgba(168, 85, 247, 0.30)'
    drawBox(ctx, { ...ribbon, w: played }, { radius: 7, fill })
  }

  const usualSize = Math.max(10, Math.round(0.46 * height))
  const middle = y + 0.52 * height
  const times = `${fmtMediaSec(audio.elapsedSec)}/${fmtMediaSec(audio.effectiveDur)} · FALTA -${fmtMediaSec(audio.remSec)}`
  // The times are fitted first, into at most 0.6 of the width, because the name gets only what
  // they leave over.
  const { size, width: taken } = fitText(times, { family: MONO, weight: '800' }, usualSize, 0.6 * width)
  const colour = urgent ? '#fca5a5' : '#fde047'
  write(ctx, times, w - margin - 12, middle, { size, colour, family: MONO, align: 'right' })
  const name = `🎵 ${audio.paused ? '⏸' : '▶'} ${or(audio.name, 'Audio')}`.slice(0, 46)
  const { text, size: nameSize } = fitTitle(name, usualSize, width - taken - 36, size)
  write(ctx, text, margin + 12, middle, { size: nameSize, colour: '#f3e8ff', align: 'left' })
  // Counts the 8 below the ribbon and 4 more above it, so an edge at 720 with a height of 36
  // answers 48.
  return height + Math.round(12 * scale)
}
