import type { Ctx } from '#draw/drawing'
import { chance } from '#model/basics/chance'
import type { AudioOnAir, MediaMessage, VideoOnAir } from '#model/desk/messages'
import type { LivePresentationState } from '#model/media/media-records'
import type { StreamChannel } from '#model/stream/stream-modes'
import { drawFaded, type PaintAt } from '#program/moves'
import { coverFrame, drawMediaVideoWithFit } from '#scene/media-fit'
import { type FilmAhead, noFilmAhead } from './film-ahead'
import type { LatestPicture, MediaChannel } from './latest-picture'
import { createPlayer, frameOf, isLoading, type OwnPlayer, type PlacedFrame } from './own-player'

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

const stillOf = ({ shown }: Readonly<LatestPicture>, channel: MediaChannel): PlacedFrame | undefined =>
  shown?.image && { source: shown.image, placement: shown.placement, channel: shown.channel ?? channel }

const covers = (shown?: PlacedFrame): boolean => shown !== undefined && coverFrame(shown.source, shown.placement)

/** The slide or picture that hides all below it. */
export const stillOnTop = ({ slide, image }: Readonly<MediaOnAir>): PlacedFrame | undefined =>
  [stillOf(slide, 'pres'), stillOf(image, 'media')].find(covers)

export const frameOnTop = (media: Readonly<MediaOnAir>): PlacedFrame | undefined =>
  stillOnTop(media) ?? videoFrame(media)

/** How much of the program video is to be seen, 0 to 1. */
export function videoAlpha({ video, fadeOut }: Readonly<MediaOnAir>): number {
  if (!video || !fadeOut) return video ? 1 : 0
  return fadeOut.from * Math.max(0, 1 - (chance.monotonic() - fadeOut.startedAt) / fadeOut.lasts)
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
