import { hasFrame, seek } from '#draw/looping-video'
import { page } from '#draw/page'
import { patient } from '#draw/patient-player'
import { borrowSurface } from '#draw/surface'
import { loadVideoPicture, videoPicture } from '#draw/video-picture'
import { clamp } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import type { VideoOnAir } from '#model/desk/messages'
import { timeByNow, timeInLoop } from '#model/media/clip-times'
import { type MediaFitSettings, type MediaSource, pictureOf, sizeOf } from '#scene/media-fit'
import type { MediaChannel } from './latest-picture'

/** Seconds by which the window may be off before it jumps. Smaller gaps it closes by playing faster or slower. */
const DRIFT = 0.35
/** By this much at the most. */
const HASTE = 0.25

export interface PlacedFrame {
  source: MediaSource
  placement: MediaFitSettings
  channel?: MediaChannel
}

/** The window's own silent copy of the video on air. */
export interface OwnPlayer {
  element: HTMLVideoElement
  url: string
  launchedAt: number
  /** Browsers say that a video has a frame a moment before they can draw it. */
  canDraw: boolean
  /** Seconds that the last jump took. */
  jumpTook: number
  /** Shown while the player loads, or a camera has sent no still yet. */
  frameBefore?: PlacedFrame
}

export function createPlayer(): OwnPlayer {
  const element = Object.assign(patient(document.createElement('video')), {
    muted: true,
    playsInline: true,
    preload: 'auto',
  })
  const player: OwnPlayer = { element, url: '', launchedAt: 0, canDraw: false, jumpTook: 0 }
  let jumpedAt = 0
  element.onseeking = () => {
    jumpedAt = chance.monotonic()
  }
  element.onseeked = () => {
    player.jumpTook = (chance.monotonic() - jumpedAt) / 1000
  }
  return player
}

/** Where the console's player is by now, also when it has begun anew since. */
function wantedTime(video: Readonly<VideoOnAir>): number {
  const { currentTime, remSec, effectiveDur, loopItem } = video
  const time = timeByNow(video)
  return loopItem ? timeInLoop(time, currentTime + remSec, effectiveDur) : time
}

/** The same film loads anew for each launch: its old end would show until the player has jumped back to the beginning. */
export const isNewTo = (player: Readonly<OwnPlayer>, { url, launchedAt }: Readonly<VideoOnAir>): boolean =>
  url !== player.url || launchedAt !== player.launchedAt

/** Begins to load a film, which is to start at this part of its length. */
export function load(player: OwnPlayer, url: string, from = 0): void {
  const { element } = player
  element.src = page.mediaAddress(url)
  player.url = url
  player.canDraw = false
  element.requestVideoFrameCallback(() => {
    player.canDraw = true
    loadVideoPicture(element)
  })
  if (from > 0) element.addEventListener('loadedmetadata', () => seek(element, from * element.duration), { once: true })
}

export function letGo(player: OwnPlayer): void {
  const { element } = player
  element.pause()
  element.removeAttribute('src')
  element.load()
  Object.assign(player, { url: '', launchedAt: 0, frameBefore: undefined })
}

/** Keeps the player in step with the console's. `before` is what the window shows until the player has arrived. */
export function follow(player: OwnPlayer, video: Readonly<VideoOnAir>, before?: PlacedFrame): void {
  const { element } = player
  const { url, launchedAt, paused } = video
  const speed = video.speed || 1
  const wanted = wantedTime(video)
  const isNew = isNewTo(player, video)
  if (isNew || isToJump(element, wanted, paused)) {
    if (isNew) {
      player.frameBefore = lasting(before)
      load(player, url)
      player.launchedAt = launchedAt
    }
    // A slow machine would arrive where the video has long been, and jump again for ever.
    seek(element, isNew || paused ? wanted : wanted + player.jumpTook * speed)
  }
  const gap = element.seeking ? 0 : wanted - element.currentTime
  element.playbackRate = speed * (1 + clamp(gap, -HASTE, HASTE))
  if (paused) element.pause()
  // One that came to its end a little early waits there: playing on would show the beginning.
  else if (element.paused && !element.ended) element.play().catch(() => {})
}

/** A running video finishes one jump before the next; the console tells its time again soon. */
const isToJump = ({ seeking, currentTime }: HTMLVideoElement, wanted: number, paused: boolean): boolean =>
  Math.abs(currentTime - wanted) > DRIFT && (paused || !seeking)

/** A picture that outlives what it was taken from. */
export function copyOf(source: MediaSource): MediaSource {
  if (source instanceof HTMLImageElement) return source
  const picture = pictureOf(source) ?? source
  const { canvas, ctx } = borrowSurface(...sizeOf(picture))
  ctx.drawImage(picture, 0, 0)
  return canvas
}

/** The same frame, for when its source shows something else. */
export const lasting = (frame?: PlacedFrame): PlacedFrame | undefined =>
  frame && { ...frame, source: copyOf(frame.source) }

const isReady = ({ element, canDraw }: Readonly<OwnPlayer>) =>
  canDraw && hasFrame(element) && videoPicture(element) !== undefined

/** Whether its picture is still to come. */
export const isLoading = (player: Readonly<OwnPlayer>): boolean => !isReady(player) && !player.element.error

/** What the player shows at this moment. */
export function frameOf(player: OwnPlayer, placement: MediaFitSettings): PlacedFrame | undefined {
  const { element, canDraw, frameBefore } = player
  // One that breaks off stays on its last picture, as in the console.
  if (element.error) return videoPicture(element) && { source: element, placement }
  // A player that jumps still has its last picture.
  if (!isReady(player) && (frameBefore || !canDraw)) return frameBefore
  player.frameBefore = undefined
  return { source: element, placement }
}
