import { SEEN } from '#core/bus/overlays'
import type { Ctx } from '#core/draw/drawing'
import { hasFrame, seek } from '#core/draw/looping-video'
import { page } from '#core/draw/page'
import { createSurface } from '#core/draw/surface'
import { chance } from '#core/model/chance'
import type { LivePresentationState } from '#core/model/media-records'
import type { ImageSync, LiveFrameSync, PresSync, VideoOnAir, VideoSync } from '#core/model/messages'
import { drawMediaVideoWithFit, type MediaSource } from '#core/scene/media-fit'
import { type LatestPicture, noPicture, showNext } from './latest-picture'

/** Seconds by which the window's own player may be off before it jumps. */
const DRIFT = 0.35

/** What plays on air, with what this window has loaded to show it. */
export interface MediaOnAir {
  /** The video on air, or the one that still fades out. */
  video?: VideoOnAir
  fadeOut?: { startedAt: number; lasts: number; from: number }
  player: HTMLVideoElement
  playerUrl: string
  /** Shown while the player jumps or loads. */
  frameBefore?: HTMLCanvasElement
  /** Stills of the camera or screen on air. */
  liveFrame: LatestPicture
  image?: ImageSync & { active: true }
  imagePicture: LatestPicture
  deck?: LivePresentationState
  slidePicture: LatestPicture
}

export const nothingPlays = (): MediaOnAir => ({
  player: Object.assign(document.createElement('video'), { muted: true, playsInline: true, preload: 'auto' }),
  playerUrl: '',
  liveFrame: noPicture(),
  imagePicture: noPicture(),
  slidePicture: noPicture(),
})

export type MediaMessage = VideoSync | ImageSync | PresSync | LiveFrameSync

export function takeMediaMessage(media: MediaOnAir, message: MediaMessage): void {
  switch (message.type) {
    case 'VIDEO_SYNC':
      if (message.active) startVideo(media, message)
      else stopVideo(media, message.fadeOutMs)
      return
    case 'IMAGE_SYNC':
      media.image = message.active ? message : undefined
      showNext(media.imagePicture, message.active ? message.url : '')
      return
    case 'PRES_SYNC': {
      const { state } = message
      media.deck = state.active && !state.closing ? state : undefined
      showNext(media.slidePicture, media.deck?.curSlideUrl ?? '')
      return
    }
    case 'LIVE_FRAME_SYNC':
      // A camera that fades out keeps its last still.
      if (message.active) showNext(media.liveFrame, message.frameUrl)
      else if (!media.fadeOut) showNext(media.liveFrame, '')
  }
}

function startVideo(media: MediaOnAir, video: VideoOnAir): void {
  if (video.url && !video.isLiveStream) follow(media, video)
  media.video = video
  media.fadeOut = undefined
}

/** Keeps the window's own player in step with the console's. */
function follow(media: MediaOnAir, { url, currentTime, speed, paused }: VideoOnAir): void {
  const { player } = media
  const isNew = url !== media.playerUrl
  if (isNew || Math.abs(player.currentTime - currentTime) > DRIFT) {
    if (media.video && hasFrame(player)) media.frameBefore = copyOf(player)
    if (isNew) {
      player.src = page.mediaAddress(url)
      media.playerUrl = url
    }
    seek(player, currentTime)
  }
  player.playbackRate = speed || 1
  if (paused) player.pause()
  else if (player.paused) player.play().catch(() => {})
}

function copyOf(player: HTMLVideoElement): HTMLCanvasElement {
  const { canvas, ctx } = createSurface(player.videoWidth, player.videoHeight)
  ctx.drawImage(player, 0, 0)
  return canvas
}

function stopVideo(media: MediaOnAir, fadeOutMs = 0): void {
  const from = videoAlpha(media)
  if (fadeOutMs > 0 && from > 0.01) {
    media.fadeOut = { startedAt: chance.monotonic(), lasts: fadeOutMs, from }
    return
  }
  media.player.pause()
  media.video = undefined
  media.fadeOut = undefined
  media.frameBefore = undefined
  showNext(media.liveFrame, '')
}

/** How much of the program video is to be seen, 0 to 1. */
function videoAlpha({ video, fadeOut }: Readonly<MediaOnAir>): number {
  if (!video || !fadeOut) return video ? 1 : 0
  return fadeOut.from * Math.max(0, 1 - (chance.monotonic() - fadeOut.startedAt) / fadeOut.lasts)
}

/** Lets the player rest once its video has faded out. Call it with every frame. */
export function stepMedia(media: MediaOnAir): void {
  if (media.fadeOut && videoAlpha(media) <= SEEN) stopVideo(media)
}

/** The video, over it the still picture, over both the slide. */
export function drawMedia(ctx: Ctx, w: number, h: number, media: Readonly<MediaOnAir>): void {
  const { video, image, deck, imagePicture, slidePicture } = media
  const frame = videoFrame(media)
  if (video && frame && video.visualEnabled !== false) {
    ctx.save()
    ctx.globalAlpha *= videoAlpha(media)
    drawMediaVideoWithFit(ctx, w, h, frame, video)
    ctx.restore()
  }
  if (image && imagePicture.shown) drawMediaVideoWithFit(ctx, w, h, imagePicture.shown, image)
  if (deck && slidePicture.shown) drawMediaVideoWithFit(ctx, w, h, slidePicture.shown, { fitMode: deck.fitMode })
}

function videoFrame({ video, player, frameBefore, liveFrame }: Readonly<MediaOnAir>): MediaSource | undefined {
  if (video?.isLiveStream) return liveFrame.shown
  if (hasFrame(player)) return player
  return player.error ? undefined : frameBefore
}
