import type { Ctx } from '#draw/drawing'
import { chance } from '#model/chance'
import type { LivePresentationState } from '#model/media-records'
import type {
  AudioOnAir,
  AudioSync,
  ImageSync,
  LiveFrameSync,
  PresAhead,
  PresSync,
  VideoOnAir,
  VideoSync,
  VuSync,
} from '#model/messages'
import { drawFaded, type PaintAt, SEEN } from '#program/moves'
import { coverFrame, drawMediaVideoWithFit, type MediaFitSettings } from '#scene/media-fit'
import { drawLatest, type LatestPicture, loadAhead, showNext } from './latest-picture'
import { copyOf, createPlayer, follow, frameOf, type OwnPlayer, type PlacedFrame } from './own-player'

/** What plays on air, with what this window has loaded to show it. */
export interface MediaOnAir {
  /** The video on air, or the one that still fades out. */
  video?: VideoOnAir
  fadeOut?: { startedAt: number; lasts: number; from: number }
  player: OwnPlayer
  /** Stills of the camera or screen on air. */
  liveFrame: LatestPicture
  image: LatestPicture
  slide: LatestPicture
  /** The track that sounds over the program. */
  audio?: AudioOnAir
  imageName: string
  deck?: LivePresentationState
}

export const nothingPlays = (): MediaOnAir => ({
  player: createPlayer(),
  liveFrame: {},
  image: {},
  slide: {},
  imageName: '',
})

export type MediaMessage = VideoSync | AudioSync | ImageSync | PresSync | PresAhead | LiveFrameSync | VuSync

export function takeMediaMessage(media: MediaOnAir, message: MediaMessage): void {
  switch (message.type) {
    case 'VIDEO_SYNC':
      if (message.active) startVideo(media, message)
      else stopVideo(media, message.fadeOutMs)
      return
    case 'AUDIO_SYNC':
      media.audio = message.active ? message : undefined
      return
    case 'VU_SYNC':
      if (media.video) media.video = { ...media.video, vuLevel: message.vuLevel }
      return
    case 'IMAGE_SYNC':
      media.imageName = message.active ? message.name : ''
      if (message.active) showImage(media, message.url, message)
      else showNext(media.image, '')
      return
    case 'PRES_SYNC':
      showDeck(media, message.state.active && !message.state.closing ? message.state : undefined)
      return
    case 'PRES_AHEAD':
      loadAhead(media.slide, message.slideUrl)
      return
    case 'LIVE_FRAME_SYNC':
      // A camera that fades out keeps its last still.
      if (message.active) showNext(media.liveFrame, message.frameUrl)
      else if (!media.fadeOut) showNext(media.liveFrame, '')
  }
}

/** The video that gives way to a picture leaves before this window has loaded that: its last frame stands in. */
function showImage(media: MediaOnAir, url: string, placement: MediaFitSettings): void {
  const { image } = media
  const frame = image.shown?.image || media.fadeOut ? undefined : videoFrame(media)
  if (frame) image.shown = { order: 0, address: '', placement: frame.placement, image: copyOf(frame.source) }
  showNext(image, url, placement)
}

function showDeck(media: MediaOnAir, deck?: LivePresentationState): void {
  const { slide } = media
  const { curSlideUrl = '', nextSlideUrl = '', fitMode } = deck ?? {}
  media.deck = deck
  if (slide.newest?.address !== curSlideUrl) loadAhead(slide, curSlideUrl)
  showNext(slide, curSlideUrl, { fitMode })
  loadAhead(slide, nextSlideUrl)
}

function startVideo(media: MediaOnAir, video: VideoOnAir): void {
  const { player, fadeOut } = media
  // A video that was fading out does not come back while the next one loads.
  const before = (fadeOut && video.url !== player.url ? undefined : videoFrame(media)) ?? stillOf(media)
  if (video.isLiveStream) player.element.pause()
  else if (video.url) follow(player, video, before)
  media.video = video
  media.fadeOut = undefined
}

function stopVideo(media: MediaOnAir, fadeOutMs = 0): void {
  const from = videoAlpha(media)
  if (fadeOutMs > 0 && from > 0.01) {
    media.fadeOut = { startedAt: chance.monotonic(), lasts: fadeOutMs, from }
    return
  }
  media.player.element.pause()
  media.player.frameBefore = undefined
  media.video = undefined
  media.fadeOut = undefined
  showNext(media.liveFrame, '')
}

/** The picture on air, which a video may replace. */
const stillOf = ({ image: { shown } }: Readonly<MediaOnAir>): PlacedFrame | undefined =>
  shown?.image && { source: shown.image, placement: shown.placement }

/** How much of the program video is to be seen, 0 to 1. */
function videoAlpha({ video, fadeOut }: Readonly<MediaOnAir>): number {
  if (!video || !fadeOut) return video ? 1 : 0
  return fadeOut.from * Math.max(0, 1 - (chance.monotonic() - fadeOut.startedAt) / fadeOut.lasts)
}

/** Lets the player rest once its video has faded out. Call it with every frame. */
export function stepMedia(media: MediaOnAir): void {
  if (media.fadeOut && videoAlpha(media) <= SEEN) stopVideo(media)
}

type MediaChannel = 'media' | 'pres'

/** Whether something here lies over all of an output, which may have a channel in a smaller place. Nobody sees what is below. */
export function coversProgram(
  media: Readonly<MediaOnAir>,
  isWhole: (channel: MediaChannel) => boolean = () => true,
): boolean {
  if (media.slide.shown?.image && isWhole('pres')) return true
  if (!isWhole('media')) return false
  const frame = videoAlpha(media) === 1 ? videoFrame(media) : undefined
  return [frame, stillOf(media)].some((shown) => shown && coverFrame(shown.source, shown.placement))
}

/** Puts media or a deck where an output has them. */
type PlaceMedia = (ctx: Ctx, channel: MediaChannel, paint: PaintAt) => void

/** The video, over it the still picture, over both the slide; each over the whole picture unless the output has a place for it. */
export function drawMedia(
  ctx: Ctx,
  w: number,
  h: number,
  media: Readonly<MediaOnAir>,
  place: PlaceMedia = (on, _, paint) => paint(on, w, h),
): void {
  const frame = videoFrame(media)
  if (frame) {
    const paint: PaintAt = (...at) => drawMediaVideoWithFit(...at, frame.source, frame.placement)
    drawFaded({ ctx, w, h }, videoAlpha(media), (on) => place(on, 'media', paint))
  }
  if (media.image.shown?.image) place(ctx, 'media', (...at) => drawLatest(...at, media.image))
  // A track may want the hall dark while it plays.
  if (media.audio?.visualEnabled) {
    ctx.fillStyle = '#000000'
    ctx.fillRect(0, 0, w, h)
  }
  if (media.slide.shown?.image) place(ctx, 'pres', (...at) => drawLatest(...at, media.slide))
}

function videoFrame({ video, player, liveFrame }: Readonly<MediaOnAir>): PlacedFrame | undefined {
  if (!video || video.visualEnabled === false) return undefined
  if (!video.isLiveStream) return frameOf(player, video)
  const source = liveFrame.shown?.image
  return source && { source, placement: video }
}
