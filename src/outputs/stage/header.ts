/*
 * Draws the bar along the top or bottom edge of a stage display and finds the words for it. The
 * caller asks `titleOf` for the title and hands it to `drawHeader`, which sets the timer and clock
 * on one side, the title on the other, and answers the height taken so that the rest can be laid
 * out around it. Titles go through `fitTitle`, whose results are kept in a map shared by the whole
 * module, since the same title is asked for frame after frame.
 */
import { loadsForAll } from '#draw/loads'
import { or } from '#model/basics/arithmetic'
import { keepLatest } from '#model/basics/keep-latest'
import type { Slide } from '#model/songs/worship-records'
import type { StageControlState } from '#model/stage/stage-records'
import type { StageTimerInfo } from '#model/stage/stage-timer'
import { fitText, measureWithTracking } from '#program/slide-text/face'
import { blink, drawBox, MONO, type StageFrame, write } from './frame'
import { isVerse, type StageItem } from './slide-blocks'
import type { ProgramTelemetry } from './what-plays'

/** The times that a display shows, with the colours that it gives them. */
export interface StageTimes {
  control: StageControlState
  timer: StageTimerInfo
  /** "20:15:07" */
  clock: string
  clockColour: string
  timerColour: string
}

interface Piece {
  text: string
  colour: string
}

const clockFace = { family: MONO, weight: '800' }
const titleFace = { family: 'Inter', weight: '800' }

/**
 * Settings that are missing count as on, because they are compared with `false`; the timer itself
 * must be active.
 */
const isTimerShown = ({ profile }: StageFrame, { control, timer }: StageTimes): boolean =>
  profile.showStageTimer !== false && control.showTimerInNormal !== false && timer.active

/**
 * Overtime outranks the warning, and the configured colour is used only when neither holds. During
 * overtime the red darkens while `blink` answers less than 0, unless blinking is switched off.
 */
function timerColourNow(frame: StageFrame, { control, timer, timerColour }: StageTimes): string {
  if (timer.isOvertime) {
    const isDark = control.overtimeBlink !== false && blink(frame.time, control.overtimeBlinkSec) < 0
    return isDark ? '#7f1d1d' : '#ef4444'
  }
  return timer.isWarning ? '#fbbf24' : timerColour
}

/** The timer and the time of day. */
function timePieces(frame: StageFrame, times: StageTimes): Piece[] {
  const pieces: Piece[] = []
  if (isTimerShown(frame, times)) {
    pieces.push({ text: `⏱ ${times.timer.display}`, colour: timerColourNow(frame, times) })
  }
  if (frame.profile.showClock) {
    // The divider is needed only when the timer stands before the clock.
    if (pieces.length > 0) pieces.push({ text: '  |  ', colour: 'rgba(148,163,184,0.55)' })
    pieces.push({ text: times.clock, colour: times.clockColour })
  }
  return pieces
}

/** The bar with what is on air and the times; answers its height, 0 when nothing stands in it. */
export function drawHeader(frame: StageFrame, times: StageTimes, title: string): number {
  const { ctx, w, h, x, y, text, margin, profile } = frame
  const { clockBarPos, swapHeaderSides, showHeaderTitle } = profile
  const pieces = timePieces(frame, times)
  const hasTitle = showHeaderTitle !== false
  if (pieces.length === 0 && !hasTitle) return 0

  // Joined into one string so that a single size is found for all pieces; they are drawn one by
  // one later because their colours differ.
  const cluster = pieces.map((piece) => piece.text).join('')
  const usualSize = Math.max(11, Math.round(or(profile.clockSize, 26) * text))
  const { size, width } = fitText(cluster, clockFace, usualSize, 0.5 * w, 11)
  // With a `tagSize` of 26, a `text` of 1 and a height of 720 this is round(22.36) = 22, well
  // below the cap of 54.
  const titleSize = Math.min(Math.round(0.075 * h), Math.max(10, Math.round(or(profile.tagSize, 26) * 0.86 * text)))
  const letters = Math.max(cluster ? size : 16, hasTitle ? titleSize : 16)
  // The larger letters set the height, between a floor of 48 * y and a cap of 16% of the display.
  // At h = 720 and y = 1, letters of 26 give 37 and so the floor of 48, letters of 60 give 85, and
  // letters of 100 stop at 115.
  const height = Math.min(Math.round(0.16 * h), Math.max(Math.round(48 * y), Math.round(1.42 * letters)))

  const isBottom = clockBarPos === 'bottom'
  const top = isBottom ? h - height : 0
  const middle = top + 0.52 * height
  drawBox(ctx, { x: 0, y: top, w, h: height }, { fill: 'rgba(12, 15, 24, 0.94)' })
  ctx.fillStyle = 'rgba(255,255,255,0.10)'
  // A hairline on the edge that faces the content: the first row of a bar below, the last row of a
  // bar above.
  ctx.fillRect(0, isBottom ? top : top + height - 1, w, 1)

  let at = swapHeaderSides ? margin : w - margin - width
  for (const piece of pieces) {
    write(ctx, piece.text, at, middle, { size, colour: piece.colour, family: MONO, align: 'left' })
    // Must measure with the face and size used for fitting, or the pieces would drift away from
    // the width reserved for them.
    at += measureWithTracking(piece.text, clockFace, size)
  }
  if (hasTitle) {
    // What the cluster and a gap leave over: with w = 1280, margins of 20, a cluster of 300 and x
    // = 1 it is 1280 - 40 - 324 = 916. It never falls below 50.
    const room = Math.max(50, w - 2 * margin - (cluster ? width + Math.round(24 * x) : 0))
    const shown = fitTitle(title, titleSize, room)
    const side = swapHeaderSides
      ? ({ align: 'right', x: w - margin } as const)
      : ({ align: 'left', x: margin } as const)
    write(ctx, shown.text, side.x, middle, { size: shown.size, colour: '#ffffff', align: side.align })
  }
  return height
}

interface Fitted {
  text: string
  size: number
}

/** No display has room for more letters. */
const MOST_LETTERS = 300
const fitted = new Map<string, Fitted>()

/** Smaller, and then cut. Each title is measured once. */
export function fitTitle(title: string, usualSize: number, room: number, least = 10): Fitted {
  const whole = title.slice(0, MOST_LETTERS)
  // Everything that affects the result is in the key, so a new value of `loadsForAll()` makes a
  // title be measured again. The title comes last, so commas inside it cannot be confused with the
  // separators.
  const key = [loadsForAll(), usualSize, room, least, whole].join()
  const known = fitted.get(key) ?? cutToRoom(whole, usualSize, room, least)
  keepLatest(fitted, key, known)
  return known
}

/**
 * Letters are dropped only if the text is still too wide at the size that `fitText` settled on.
 * Cutting stops at four letters, so in a very small room the result can remain wider than `room`.
 */
function cutToRoom(title: string, usualSize: number, room: number, least: number): Fitted {
  const { size, width } = fitText(title, titleFace, usualSize, room, least)
  if (width <= room) return { text: title, size }
  let text = title
  while (text.length > 4 && measureWithTracking(`${text}…`, titleFace, size) > room) text = text.slice(0, -1)
  return { text: `${text}…`, size }
}

/** What is on air, in words. */
export function titleOf(
  frame: StageFrame,
  times: StageTimes,
  item: StageItem,
  slide: Slide | undefined,
  { video, audio, image, presentation }: ProgramTelemetry,
): string {
  // The order of these checks decides what wins when several things play: a slide comes before any
  // media, and the timer's label serves only when nothing else is on. A passage is named by its
  // title alone, a song also by tag and key, as in "Himno [CORO] · Tono G".
  if (slide && isVerse(slide, item)) return item.title
  if (slide) return [item.title, slide.tag && `[${slide.tag}]`, item.key && `· Tono ${item.key}`].join(' ')
  if (presentation) {
    const { title, slideIdx, totalSlides } = presentation
    return `📊 PRESENTACIÓN: ${title} (${slideIdx + 1}/${totalSlides})`
  }
  if (video) return `${video.isLiveStream ? '📹 EN VIVO' : '🎬 VIDEO EN AIRE'}: ${video.name}`
  if (image) return `🖼 IMAGEN EN AIRE: ${image.name}`
  if (audio) return `🎵 AUDIO EN AIRE: ${audio.name}`
  if (isTimerShown(frame, times)) return `⏱ ${times.timer.label}`
  return `${frame.profile.name} · EN ESPERA`
}
