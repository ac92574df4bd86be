/*
 * Draws a secondary output: the stream profile gets the program picture, others get a stage
 * display built from their settings. `drawStageDisplay` chooses the profile, paints the background
 * and hands a frame to `drawDisplay`. There a takeover may claim the whole display; otherwise
 * header, banners and audio ribbon each answer the height they used, and the body gets what is
 * left between them. Media that the profile does not follow is removed beforehand, so title, bands
 * and body agree on what plays.
 */
import type { Ctx } from '#draw/drawing'
import { keptDrawing } from '#draw/kept-drawings'
import { clamp, or } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import { getEffectiveProgramScene, type ShownState } from '#model/desk/shown-state'
import type { ProgramState } from '#model/media/program-media'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import type { Slide } from '#model/songs/worship-records'
import { computeLiveStageTimerInfo } from '#model/stage/stage-timer'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderSceneToContext } from '#scene/render-scene'
import { drawMessageBanner, drawNoticesMirror, drawStageAudioBottomRibbon } from './bands'
import type { StageBody } from './bodies/body'
import { drawCameraBody } from './bodies/camera'
import { drawDeckBody } from './bodies/deck'
import { drawFilmBody, drawFilmCard } from './bodies/film'
import { drawPictureBody } from './bodies/picture'
import { drawSlidesBody } from './bodies/slides'
import { type StageFrame, stageFrame, write } from './frame'
import { drawHeader, type StageTimes, titleOf } from './header'
import { sampleSong } from './sample-song'
import type { StageItem } from './slide-blocks'
import { drawTakeover } from './takeover'
import type { ProgramTelemetry } from './what-plays'

interface Options {
  /** Shows a sample song while nothing is on air. */
  showSampleWhenIdle?: boolean
}

/** The profile that shows the stream in place of a display for the platform. */
export const STREAM_PROFILE = 'stream_lower'

/** A secondary output as the console sees it. */
export function renderSecondaryOutputCanvas(
  ctx: Ctx,
  w: number,
  h: number,
  profileKey: string,
  live: Readonly<ProgramState>,
  time: number,
  playing: ProgramTelemetry,
  options: Options = {},
): void {
  // The stream ignores `playing` and `options`, as it is not laid out by a profile.
  if (profileKey === STREAM_PROFILE) drawProgramPicture(ctx, w, h, live, time, { tag: 'STREAM' })
  else drawStageDisplay(ctx, w, h, profileKey, live, time, playing, options)
}

/** One display for the people on the platform, as its profile has it. Logo and blackout never reach it. */
export function drawStageDisplay(
  ctx: Ctx,
  w: number,
  h: number,
  profileKey: string,
  live: Readonly<ShownState>,
  time: number,
  playing: ProgramTelemetry,
  { showSampleWhenIdle = false }: Options = {},
): void {
  const { secondaryOutputsConfig } = live
  // An unknown key falls back to the first profile; with no profile at all the canvas is left
  // untouched.
  const profile = secondaryOutputsConfig[profileKey] ?? Object.values(secondaryOutputsConfig)[0]
  if (!profile) return
  ctx.save()
  drawBackground(ctx, w, h, profile, live, time)
  const frame = stageFrame(ctx, w, h, time, profile)
  // In `monitored` a setting that is missing counts as on; only `false` hides a medium. A disabled
  // display still has its background painted, with just a notice on top.
  if (profile.enabled) drawDisplay(frame, live, monitored(playing, profile), showSampleWhenIdle)
  else drawDisabled(frame)
  ctx.restore()
}

const DARK = 16

/** Where a program behind this one would show through, a chequerboard says so. */
function drawChequers(ctx: Ctx, w: number, h: number): void {
  // Drawn under a name and a size, so the squares need not be filled again for each frame.
  const board = keptDrawing('stage chequers', w, h, (on) => {
    on.fillStyle = '#0a0c12'
    on.fillRect(0, 0, w, h)
    on.fillStyle = '#141722'
    for (let row = 0; row * DARK < h; row++) {
      // Starts one square further in on even rows: row 0 fills columns 1, 3, 5 and row 1 fills 0,
      // 2, 4.
      for (let column = (row + 1) % 2; column * DARK < w; column += 2) {
        on.fillRect(column * DARK, row * DARK, DARK, DARK)
      }
    }
  })
  ctx.drawImage(board, 0, 0)
}

function drawBackground(
  ctx: Ctx,
  w: number,
  h: number,
  { bgMode, bgColor }: SecondaryOutputProfile,
  live: Readonly<ShownState>,
  time: number,
): void {
  if (bgMode === 'transparent') {
    drawChequers(ctx, w, h)
    return
  }
  if (bgMode === 'preset_video') {
    renderSceneToContext(ctx, w, h, getEffectiveProgramScene(live), time)
    // The black laid over the scene lets 38% of it through, which keeps the words readable on a
    // moving picture.
    ctx.fillStyle = 'rgba(0, 0, 0, 0.62)'
  } else {
    ctx.fillStyle = bgMode === 'black' ? '#000000' : or(bgColor, '#06070b')
  }
  ctx.fillRect(0, 0, w, h)
}

function drawDisabled({ ctx, w, h, profile }: StageFrame): void {
  const size = Math.max(11, Math.round(0.05 * h))
  write(ctx, `SALIDA DESHABILITADA (${profile.name})`, w / 2, h / 2, { size, colour: '#6b7280', weight: '700' })
}

/** What this display follows of the program. */
const monitored = (
  { video, audio, image, presentation }: ProgramTelemetry,
  { showVideoMonitor, showAudioStatus, showImageMonitor, showPresMonitor }: SecondaryOutputProfile,
): ProgramTelemetry => ({
  video: showVideoMonitor === false ? undefined : video,
  audio: showAudioStatus === false ? undefined : audio,
  image: showImageMonitor === false ? undefined : image,
  presentation: showPresMonitor === false ? undefined : presentation,
})

/**
 * Built once, as formatters are costly to make. The `h23` cycle makes midnight 00 and not 24.
 */
const timeOfDay = new Intl.DateTimeFormat('es', { timeStyle: 'medium', hourCycle: 'h23' })

/**
 * For each colour the profile comes first, then the stage control, then a fixed default; empty
 * strings are passed over as well. The clock is padded to eight characters, so "9:05:07" becomes
 * "09:05:07".
 */
function timesOf({ clockColor, timerColor }: SecondaryOutputProfile, live: Readonly<ShownState>): StageTimes {
  const control = live.stageControlState
  return {
    control,
    timer: computeLiveStageTimerInfo(control),
    clock: timeOfDay.format(chance.wallClock()).padStart(8, '0'),
    clockColour: clockColor || control.clockColor || '#fde047',
    timerColour: timerColor || control.timerColor || '#34d399',
  }
}

/**
 * Stands for a slide index outside the song, so that the display stays with the song and does not
 * turn to the media.
 */
const emptySlide: Slide = { tag: '', text: '', isBlank: false, metaTags: {} }

function drawDisplay(
  frame: StageFrame,
  live: Readonly<ShownState>,
  playing: ProgramTelemetry,
  showSampleWhenIdle: boolean,
): void {
  const { h, profile } = frame
  const times = timesOf(profile, live)
  // A takeover has drawn everything by itself when it answers true, so nothing may be added.
  if (drawTakeover(frame, times)) return

  const { liveWorshipState: text, customSlideTags: tags } = live
  const hasText = text.active && text.slides.length > 0
  // Audio is not counted, so music alone still leaves room for the sample song.
  const isIdle = !hasText && !playing.video && !playing.image && !playing.presentation
  const item: StageItem = isIdle && showSampleWhenIdle ? sampleSong(tags) : text
  const slide = item.active && item.slides.length > 0 ? (item.slides[item.slideIdx] ?? emptySlide) : undefined

  const header = drawHeader(frame, times, titleOf(frame, times, item, slide, playing))
  const isBarBelow = profile.clockBarPos === 'bottom'
  // `top` moves down by the height of each band, so the order of the calls is the order on the
  // display. With a bar of 48 below on a height of 720, a banner of 60, no notices and a ribbon of
  // 40, the body reaches from 60 to 632.
  let top = isBarBelow ? 0 : header
  top += drawMessageBanner(frame, live, top)
  top += drawNoticesMirror(frame, live, top)
  const barTop = h - (isBarBelow ? header : 0)
  const bottom = barTop - drawStageAudioBottomRibbon(frame, barTop, playing.audio)

  // Per cent to a share between 0.3 and 1: 65 gives 0.65, 10 gives 0.3 and 150 gives 1.
  const mediaPart = clamp((profile.mediaScalePct ?? 65) / 100, 0.3, 1)
  // From 92% on, too little is left beside the media for its information, so it is laid over them
  // even if the profile does not ask for it.
  const isOverlaid = profile.mediaOverlayInfo || mediaPart >= 0.92
  const body: StageBody = { ...frame, top, bottom, mediaPart, isOverlaid }
  const { video, image, presentation } = playing
  // The first match takes the body. Beside a slide a film shrinks to a card, drawn after the
  // slides so that it lies on top; an image whose `imgEl` is not there yet lets the video have its
  // turn.
  if (slide) {
    drawSlidesBody(body, { item, slide, next: item.slides[item.slideIdx + 1], tags, hasFilm: video !== undefined })
    if (video) drawFilmCard(body, video)
  } else if (presentation) {
    drawDeckBody(body, presentation)
  } else if (image?.imgEl) {
    drawPictureBody(body, image)
  } else if (video?.isLiveStream) {
    drawCameraBody(body, video)
  } else if (video) {
    drawFilmBody(body, video)
  }
}
