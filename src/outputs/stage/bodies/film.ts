/*
 * Shows a playing film with its remaining time, played time and progress. drawFilmBody chooses
 * between a picture across the whole width with a panel over its lower part, and a framed picture
 * with a column of times beside it and a bar below. drawFilmCard is the small form for a corner.
 * The three layouts read the same telemetry and share the helpers for colours and times, so frame
 * and bar turn red together when the film becomes urgent. No state is kept here between frames.
 */
import type { Ctx, Rect } from '#draw/drawing'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { isUrgent, type ProgramVideoTelemetry } from '#outputs/stage/what-plays'
import { fitText } from '#program/slide-text/face'
import { pictureOf, sizeOf } from '#scene/media-fit'
import { drawBox, drawPictureIn, inset, MONO, write } from '../frame'
import type { StageBody } from './body'

const frameColour = (film: ProgramVideoTelemetry) => (isUrgent(film) ? '#ef4444' : '#22d3ee')
const barColour = (film: ProgramVideoTelemetry) => (isUrgent(film) ? '#ef4444' : '#06b6d4')
const playedAndLength = ({ elapsedSec, effectiveDur }: ProgramVideoTelemetry) =>
  `${fmtMediaSec(elapsedSec)} / ${fmtMediaSec(effectiveDur)}`
/**
 * A muted film counts as silent whatever its level says. The limits keep the lit part inside its
 * track, for a level of 120 would run a fifth beyond it.
 */
const levelOf = ({ audioEnabled, vuLevel }: ProgramVideoTelemetry) =>
  audioEnabled ? Math.min(100, Math.max(0, vuLevel)) : 0

/** The film on air, and how long it still takes. */
export function drawFilmBody(body: StageBody, film: ProgramVideoTelemetry): void {
  if (body.isOverlaid) drawOverlaid(body, film)
  else drawBesideTimes(body, film)
}

function drawOverlaid({ ctx, w, y, text, margin, top, bottom }: StageBody, film: ProgramVideoTelemetry): void {
  // The picture ignores the margins and runs from edge to edge; only the panel keeps them. It has
  // to come first, since the panel lies over it.
  drawPictureIn(ctx, { x: 0, y: top, w, h: Math.max(60, bottom - top) }, film.vidEl)
  const height = Math.round(78 * y)
  const panel = { x: margin, y: bottom - height - Math.round(8 * y), w: w - 2 * margin, h: height }
  drawBox(ctx, panel, { radius: 9, fill: 'rgba(6, 8, 14, 0.86)', stroke: frameColour(film) })
  const line = panel.y + 0.36 * height
  // The level stands between them.
  const room = 0.36 * (panel.w - 32)
  // Both times shrink to their room instead of running into the level. With w 1280 and margin 28
  // each has 429 pixels: the left one ends by 473, the level spans 540 to 740 at text 1, and the
  // right one starts no earlier than 807.
  const played = `${film.paused ? '⏸' : '▶'} ${playedAndLength(film)}`
  const playedFace = { family: MONO, weight: '800' }
  write(ctx, played, margin + 16, line, {
    ...playedFace,
    size: fitText(played, playedFace, Math.max(12, Math.round(22 * text)), room).size,
    colour: '#e2e8f0',
    align: 'left',
  })
  const remaining = `FALTA -${fmtMediaSec(film.remSec)}`
  const remainingFace = { family: MONO, weight: '900' }
  write(ctx, remaining, w - margin - 16, line, {
    ...remainingFace,
    size: fitText(remaining, remainingFace, Math.max(16, Math.round(32 * text)), room).size,
    colour: isUrgent(film) ? '#ef4444' : '#fde047',
    align: 'right',
  })
  drawLevel(ctx, w / 2, line, Math.min(200 * text, 0.22 * panel.w), Math.max(6, Math.round(10 * text)), levelOf(film))

  const bar = { x: margin + 16, y: panel.y + Math.round(0.68 * height), w: panel.w - 32, h: Math.round(14 * y) }
  drawBox(ctx, bar, { fill: '#1e293b' })
  drawBox(ctx, { ...bar, w: Math.round((film.progressPct / 100) * bar.w) }, { fill: barColour(film) })
}

/** From green to red, as loud as the film is. */
function drawLevel(ctx: Ctx, centreX: number, centreY: number, width: number, height: number, level: number): void {
  const track = { x: Math.round(centreX - width / 2), y: Math.round(centreY - height / 2), w: width, h: height }
  drawBox(ctx, track, { fill: '#111624' })
  // The colours span the whole track and not just the lit part, so a place on it keeps its colour:
  // at level 50 the bar ends before the full yellow, which stands at 70.
  const colours = ctx.createLinearGradient(track.x, 0, track.x + width, 0)
  colours.addColorStop(0, '#10b981')
  colours.addColorStop(0.7, '#facc15')
  colours.addColorStop(1, '#ef4444')
  ctx.fillStyle = colours
  ctx.fillRect(track.x, track.y, Math.round((width * level) / 100), height)
}

function drawBesideTimes(body: StageBody, film: ProgramVideoTelemetry): void {
  const { ctx, w, x, y, margin, top, bottom, mediaPart } = body
  const from = top + Math.round(12 * y)
  // The 58 hold the progress bar, which drawProgress places by itself from the bottom: 26 high and
  // 14 above the edge, which leaves 18 between it and the picture. Change these numbers together.
  const room = Math.max(60, bottom - from - Math.round(58 * y))
  // However large the media part, the times need a column. With w 1280, margin 28 and x 1 the
  // limit of 0.78 gives a picture of 933, and 269 remain for the column.
  const width = Math.round((w - 3 * margin) * Math.min(0.78, mediaPart))
  const height = Math.min(room, Math.round((width * 9) / 16))
  const frame = { x: margin, y: from + Math.round((room - height) / 2), w: width, h: height }
  drawBox(ctx, frame, { radius: 10, fill: '#05070c', stroke: frameColour(film), line: Math.max(2, Math.round(3 * x)) })
  drawWhole(ctx, inset(frame, 2), film, Math.max(11, Math.round(20 * body.text)))

  const side = margin + width + Math.round(22 * x)
  drawTimes(body, film, frame, side, Math.max(70, w - side - margin))
  drawProgress(body, film)
}

/** In its own shape, with nothing around it. */
function drawWhole(ctx: Ctx, area: Rect, { vidEl }: ProgramVideoTelemetry, size: number): void {
  const [centreX, centreY] = [area.x + area.w / 2, area.y + area.h / 2]
  if (!vidEl) {
    write(ctx, '▶ REPRODUCIENDO EN PROGRAM', centreX, centreY, { size, colour: '#94a3b8', weight: '700' })
    return
  }
  const [ownWidth, ownHeight] = sizeOf(vidEl)
  // If either side is still zero, 16 to 9 takes its place, so the ratio below never divides by
  // zero.
  const [width, height] = ownWidth && ownHeight ? [ownWidth, ownHeight] : [16, 9]
  // The smaller ratio shows the film uncropped: a square one of 1000 in an area of 800 by 450 gets
  // 0.45 and stands 450 wide in the middle.
  const ratio = Math.min(area.w / width, area.h / height)
  const at = [centreX - (width * ratio) / 2, centreY - (height * ratio) / 2] as const
  // The clip rounds the corners. Without the matching restore it would also cut off all that is
  // drawn later.
  ctx.save()
  ctx.beginPath()
  ctx.roundRect(area.x, area.y, area.w, area.h, 8)
  ctx.clip()
  const picture = pictureOf(vidEl)
  if (picture) ctx.drawImage(picture, ...at, width * ratio, height * ratio)
  ctx.restore()
}

function drawTimes(body: StageBody, film: ProgramVideoTelemetry, frame: Rect, side: number, width: number): void {
  const { ctx, y } = body
  const centre = side + width / 2
  // Heights in the column are parts of the picture's height, so the rows move and spread with the
  // picture beside them.
  const at = (part: number) => frame.y + part * frame.h
  const heading = film.paused ? '⏸ PAUSA · FALTA:' : '⏱ TIEMPO RESTANTE:'
  write(ctx, heading, centre, at(0.22), { size: Math.max(10, Math.round(18 * y)), colour: '#94a3b8', room: width })

  const remaining = `-${fmtMediaSec(film.remSec)}`
  const face = { family: MONO, weight: '900' }
  // Beside a flat picture they would stand over the level below them.
  const highest = Math.round(Math.min(80 * y, 0.25 * frame.h))
  const { size } = fitText(remaining, face, Math.max(20, highest), 0.96 * width, 16)
  // Urgency is asked first, so red wins over the yellow of the last 20 seconds.
  const colour = isUrgent(film) ? '#ef4444' : film.remSec <= 20 ? '#facc15' : '#22d3ee'
  write(ctx, remaining, centre, at(0.45), { size, colour, ...face })

  drawMeter(body, film, centre, at(0.61), width)
  write(ctx, playedAndLength(film), centre, at(0.77), {
    size: Math.max(9, Math.round(20 * y)),
    colour: '#e2e8f0',
    weight: '700',
    family: MONO,
    room: width,
  })
  const sound = film.audioEnabled ? '🔊 AUDIO ON' : '🔇 MUTE'
  write(ctx, `${sound} · ${film.loopItem ? '🔁 LOOP' : '▶ 1x'}`, centre, at(0.91), {
    size: Math.max(9, Math.round(15 * y)),
    colour: film.audioEnabled ? '#a7f3d0' : '#fca5a5',
    weight: '700',
    room: width,
  })
}

const SEGMENTS = 20

/**
 * A row of segments lit from the left, centred on the given point. Without sound none is lit and
 * the border turns grey, but the meter keeps its place in the column.
 */
function drawMeter(body: StageBody, film: ProgramVideoTelemetry, centreX: number, centreY: number, room: number): void {
  const { ctx, x, y, text } = body
  const width = Math.min(0.88 * room, Math.round(250 * x))
  const height = Math.max(8, Math.round(14 * y))
  const meter = { x: centreX - width / 2, y: centreY - height / 2, w: width, h: height }
  const stroke = film.audioEnabled ? '#2c3650' : '#374151'
  drawBox(ctx, inset(meter, -3), { radius: 5, fill: '#0c101a', stroke, line: Math.max(1, Math.round(1.5 * text)) })
  const gap = Math.max(1.5, 2.5 * x)
  // Twenty segments have nineteen gaps between them. A room of 269 at x 1 gives a width of 236.7,
  // less 47.5 for the gaps, so each segment is about 9.5 wide.
  const segment = Math.max(2, (width - (SEGMENTS - 1) * gap) / SEGMENTS)
  const lit = Math.round((levelOf(film) / 100) * SEGMENTS)
  for (let i = 0; i < SEGMENTS; i++) {
    const level = (i + 1) / SEGMENTS
    // The colour belongs to the segment, not to the present level: the first 13 are green, 14 to
    // 17 yellow and the last three red.
    const colour = level > 0.85 ? '#ef4444' : level > 0.65 ? '#facc15' : '#10b981'
    ctx.fillStyle = i < lit ? colour : 'rgba(255,255,255,0.07)'
    ctx.fillRect(meter.x + i * (segment + gap), meter.y, segment, height)
  }
}

function drawProgress({ ctx, w, y, margin, bottom }: StageBody, film: ProgramVideoTelemetry): void {
  const height = Math.round(26 * y)
  const bar = { x: margin, y: bottom - height - Math.round(14 * y), w: w - 2 * margin, h: height }
  drawBox(ctx, bar, { radius: 8, fill: '#141824', stroke: '#2d354d' })
  const played = Math.round((film.progressPct / 100) * bar.w)
  // Two pixels or fewer are left out, so a film that has just begun shows an empty bar.
  if (played > 2) drawBox(ctx, { ...bar, w: played }, { radius: 8, fill: barColour(film) })
  const size = Math.max(9, Math.round(14 * y))
  const percent = `${Math.round(film.progressPct)}%`
  write(ctx, percent, bar.x + bar.w / 2, bar.y + 0.54 * height, { size, colour: '#ffffff', family: MONO })
}

/** Beside a slide on air, in the corner. */
export function drawFilmCard({ ctx, w, y, margin, bottom }: StageBody, film: ProgramVideoTelemetry): void {
  // drawAboveNext in the slides body keeps 0.29 of the width free for this card. At w 1280 the
  // card takes 333 of those 371 pixels, and 38 stay between text and card. A wider card needs a
  // larger share there.
  const width = Math.round(0.26 * w)
  const pictureHeight = Math.round((width * 9) / 16)
  // Below the picture 42 scaled pixels hold the bar and the line of times.
  const height = pictureHeight + Math.round(42 * y)
  const card = { x: w - width - margin, y: bottom - height - Math.round(14 * y), w: width, h: height }
  drawBox(ctx, card, { radius: 8, fill: 'rgba(8, 10, 17, 0.94)', stroke: frameColour(film) })
  const picture = film.vidEl && pictureOf(film.vidEl)
  if (picture) {
    ctx.save()
    ctx.beginPath()
    ctx.roundRect(card.x + 2, card.y + 2, width - 4, pictureHeight - 2, 6)
    ctx.clip()
    ctx.drawImage(picture, card.x + 2, card.y + 2, width - 4, pictureHeight - 2)
    ctx.restore()
  }
  // A live stream gets neither bar nor times; its card keeps the same size, so the strip below the
  // picture stays empty.
  if (film.isLiveStream) return

  const bar = { x: card.x + 8, y: card.y + pictureHeight + Math.round(4 * y), w: width - 16, h: Math.round(8 * y) }
  drawBox(ctx, bar, { fill: '#1e293b' })
  drawBox(ctx, { ...bar, w: Math.round((bar.w * film.progressPct) / 100) }, { fill: barColour(film) })
  const line = bar.y + bar.h + Math.round(14 * y)
  // Without its spaces the pair of times is shorter. It may take 0.55 of the bar and the remaining
  // time 0.4, so the two never meet.
  write(ctx, playedAndLength(film).replaceAll(' ', ''), bar.x, line, {
    size: Math.max(8, Math.round(12 * y)),
    colour: '#cbd5e1',
    weight: '700',
    family: MONO,
    align: 'left',
    room: 0.55 * bar.w,
  })
  write(ctx, `-${fmtMediaSec(film.remSec)}`, bar.x + bar.w, line, {
    size: Math.max(9, Math.round(16 * y)),
    colour: isUrgent(film) ? '#fca5a5' : '#67e8f9',
    family: MONO,
    align: 'right',
    room: 0.4 * bar.w,
  })
}
