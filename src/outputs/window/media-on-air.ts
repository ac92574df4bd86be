import type { Ctx } from '#draw/drawing'
import { loadPictureAhead } from '#draw/pictures'
import { chance } from '#model/basics/chance'
import type {
  AudioOnAir,
  AudioSync,
  ImageAhead,
  ImageSync,
  LiveFrameSync,
  LiveSyncMessage,
  PresAhead,
  PresSync,
  VideoAhead,
  VideoOnAir,
  VideoSync,
  VuSync,
} from '#model/desk/messages'
import type { LivePresentationState } from '#model/media/media-records'
import type { StreamChannel } from '#model/stream/stream-modes'
import { drawFaded, type PaintAt, SEEN } from '#program/moves'
import { coverFrame, drawMediaVideoWithFit, type MediaFitSettings } from '#scene/media-fit'
import { type FilmAhead, loadFilm, noFilmAhead, takeFilm } from './film-ahead'
import { type LatestPicture, loadAhead, type MediaChannel, showNext } from './latest-picture'
import {
  copyOf,
  createPlayer,
  follow,
  frameOf,
  isLoading,
  isNewTo,
  lasting,
  letGo,
  type OwnPlayer,
  type PlacedFrame,
} from './own-player'

/** What plays on air, with what this window has loaded to show it. */
export interface MediaOnAir {
  /** The video on air, or the one that still fades out. */
  video?: VideoOnAir
  fadeOut?: { startedAt: number; lasts: number; from: number }
  player: OwnPlayer
  filmAhead: FilmAhead
  /** Stills of the camera or screen on air. */
  liveFrame: LatestPicture
  image: LatestPicture
  slide: LatestPicture
  /** The track that sounds over the program. */
  audio?: AudioOnAir
  imageName: string
  deck?: LivePresentationState
  /** What has ended and is still shown until a logo or blackout covers it. */
  leaving: Map<MediaMessage['type'], MediaMessage>
}

export const nothingPlays = (): MediaOnAir => ({
  player: createPlayer(),
  filmAhead: noFilmAhead(),
  liveFrame: {},
  image: {},
  slide: {},
  imageName: '',
  leaving: new Map(),
})

export type MediaMessage =
  VideoSync | AudioSync | ImageSync | PresSync | PresAhead | VideoAhead | ImageAhead | LiveFrameSync | VuSync

const mediaMessages: Record<MediaMessage['type'], true> = {
  VIDEO_SYNC: true,
  AUDIO_SYNC: true,
  VU_SYNC: true,
  IMAGE_SYNC: true,
  PRES_SYNC: true,
  PRES_AHEAD: true,
  VIDEO_AHEAD: true,
  IMAGE_AHEAD: true,
  LIVE_FRAME_SYNC: true,
}

export const isAboutMedia = (message: LiveSyncMessage): message is MediaMessage => message.type in mediaMessages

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
      if (message.active) showOver(media, media.image, message.url, message)
      else showNext(media.image, '')
      return
    case 'PRES_SYNC':
      showDeck(media, message.state.active && !message.state.closing ? message.state : undefined)
      return
    case 'PRES_AHEAD':
      loadAhead(media.slide, message.slideUrl)
      return
    case 'VIDEO_AHEAD':
      loadFilm(media.filmAhead, message)
      return
    case 'IMAGE_AHEAD':
      // The console tells of what can't be read.
      loadPictureAhead(message.url, message.copy).catch(() => {})
      return
    case 'LIVE_FRAME_SYNC':
      // A camera that fades out keeps its last still.
      if (message.active) showNext(media.liveFrame, message.frameUrl)
      else if (!media.fadeOut) showNext(media.liveFrame, '')
  }
}

/** What is on air leaves before this window has loaded what follows it: its last frame stands in. */
function showOver(media: MediaOnAir, picture: LatestPicture, url: string, placement: MediaFitSettings): void {
  const before = url && !picture.shown?.image && !media.fadeOut ? frameOnTop(media) : undefined
  if (before) picture.shown = { ...before, order: 0, address: '', image: copyOf(before.source) }
  showNext(picture, url, placement)
}

function showDeck(media: MediaOnAir, deck?: LivePresentationState): void {
  const { slide } = media
  const { curSlideUrl = '', nextSlideUrl = '', fitMode } = deck ?? {}
  media.deck = deck
  if (slide.newest?.address !== curSlideUrl) loadAhead(slide, curSlideUrl)
  showOver(media, slide, curSlideUrl, { fitMode })
  loadAhead(slide, nextSlideUrl)
}

function startVideo(media: MediaOnAir, video: VideoOnAir): void {
  const { player, fadeOut, liveFrame } = media
  // A video that was fading out does not come back while the next one loads.
  const before = fadeOut && isNewTo(player, video) ? stillOnTop(media) : frameOnTop(media)
  if (video.isLiveStream) {
    player.element.pause()
    // Once: a busy window that copied it anew with each word of the camera never came to load a still.
    if (!media.video?.isLiveStream && !liveFrame.shown?.image) player.frameBefore = lasting(before)
  } else if (video.url) {
    const loaded = isNewTo(player, video) ? takeFilm(media.filmAhead, video, player) : undefined
    if (loaded) {
      loaded.frameBefore = lasting(before)
      media.player = loaded
      letGo(player)
    }
    follow(media.player, video, before)
  }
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

const stillOf = ({ shown }: Readonly<LatestPicture>, channel: MediaChannel): PlacedFrame | undefined =>
  shown?.image && { source: shown.image, placement: shown.placement, channel: shown.channel ?? channel }

const covers = (shown?: PlacedFrame): boolean => shown !== undefined && coverFrame(shown.source, shown.placement)

/** The slide or picture that hides all below it. */
const stillOnTop = ({ slide, image }: Readonly<MediaOnAir>): PlacedFrame | undefined =>
  [stillOf(slide, 'pres'), stillOf(image, 'media')].find(covers)

const frameOnTop = (media: Readonly<MediaOnAir>): PlacedFrame | undefined => stillOnTop(media) ?? videoFrame(media)

/** How much of the program video is to be seen, 0 to 1. */
function videoAlpha({ video, fadeOut }: Readonly<MediaOnAir>): number {
  if (!video || !fadeOut) return video ? 1 : 0
  return fadeOut.from * Math.max(0, 1 - (chance.monotonic() - fadeOut.startedAt) / fadeOut.lasts)
}

/** Lets the player rest once its video has faded out. Call it with every frame. */
export function stepMedia(media: MediaOnAir): void {
  if (media.fadeOut && videoAlpha(media) <= SEEN) stopVideo(media)
}

/** Whether this window has yet to load what it was told to show. */
export function isAwaited({ video, fadeOut, player, liveFrame, image, slide }: Readonly<MediaOnAir>): boolean {
  const isVideoSeen = video && !fadeOut && video.visualEnabled !== false
  if (isVideoSeen && (video.isLiveStream ? !liveFrame.shown?.image : isLoading(player))) return true
  return [image, slide].some(({ newest, shown }) => newest !== shown)
}

/** An announcement has a place of its own, also before and after its carousel runs. */
const channelOf = ({ channel = 'media', placement }: Readonly<PlacedFrame>): StreamChannel =>
  channel === 'media' && placement.isAnnouncement ? 'carousel' : channel

/** Whether something here lies over all of an output, which may have a channel in a smaller place. Nobody sees what is below. */
export function coversProgram(
  media: Readonly<MediaOnAir>,
  isWhole: (channel: StreamChannel) => boolean = () => true,
): boolean {
  const frame = videoAlpha(media) === 1 ? videoFrame(media) : undefined
  return [frame, stillOf(media.image, 'media'), stillOf(media.slide, 'pres')].some(
    (shown) => shown && covers(shown) && isWhole(channelOf(shown)),
  )
}

/** Puts media or a deck where an output has them. */
type PlaceMedia = (ctx: Ctx, channel: StreamChannel, paint: PaintAt) => void

/**
 * The video, over it the still picture, over both the slide, and on top what is pinned; each over the whole picture unless
 * the output has a place for it.
 */
export function drawMedia(
  ctx: Ctx,
  w: number,
  h: number,
  media: Readonly<MediaOnAir>,
  place: PlaceMedia = (on, _, paint) => paint(on, w, h),
): void {
  const draw = (on: Ctx, shown?: PlacedFrame) => {
    if (shown) place(on, channelOf(shown), (...at) => drawMediaVideoWithFit(...at, shown.source, shown.placement))
  }
  const frame = videoFrame(media)
  if (frame) drawFaded({ ctx, w, h }, videoAlpha(media), (on) => draw(on, frame))
  const image = stillOf(media.image, 'media')
  const isPinned = image?.placement.isSeeThrough
  if (!isPinned) draw(ctx, image)
  // A track may want the hall dark while it plays.
  if (media.audio?.visualEnabled) {
    ctx.fillStyle = '#000000'
    ctx.fillRect(0, 0, w, h)
  }
  draw(ctx, stillOf(media.slide, 'pres'))
  if (isPinned) draw(ctx, image)
}

function videoFrame({ video, player, liveFrame }: Readonly<MediaOnAir>): PlacedFrame | undefined {
  if (!video || video.visualEnabled === false) return undefined
  if (!video.isLiveStream) return frameOf(player, video)
  const source = liveFrame.shown?.image
  return source ? { source, placement: video } : player.frameBefore
}
