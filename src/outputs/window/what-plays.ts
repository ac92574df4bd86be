/*
 * Turns the media this window has been told of into what stage displays show about them: names,
 * sound, progress and the pictures loaded so far. It only reads that state, and empty names and
 * titles get a Spanish default.
 */
import type { VideoOnAir } from '#model/desk/messages'
import { type ProgramTelemetry, type ProgramVideoTelemetry, progressOfCamera } from '#outputs/stage/what-plays'
import { previewAhead } from './latest-picture'
import type { MediaOnAir } from './media-on-air'
import { frameOf } from './own-player'

function videoOf(video: VideoOnAir, { player, liveFrame }: Readonly<MediaOnAir>): ProgramVideoTelemetry {
  const { name, isLiveStream = false, audioEnabled, vuLevel } = video
  // Sound counts as on unless it is expressly false, so a message without the field means on.
  const sound = { audioEnabled: audioEnabled !== false, vuLevel }
  return isLiveStream
    ? {
        ...progressOfCamera,
        ...sound,
        isLiveStream,
        name: name || 'Cámara / NDI en Aire',
        vidEl: liveFrame.shown?.image,
      }
    : { ...video, ...sound, isLiveStream, name: name || 'Video en Aire', vidEl: frameOf(player, {})?.source }
}

/** What plays, as this window has heard of it. What fades out elsewhere is gone here. */
export function programTelemetry(media: Readonly<MediaOnAir>): ProgramTelemetry {
  // An image counts as playing as soon as its newest address is set, even while its element is
  // still undefined. A deck with 0 slides is told as having 1.
  const { video, fadeOut, audio, image, imageName, deck, slide } = media
  return {
    video: video && !fadeOut ? videoOf(video, media) : undefined,
    audio,
    image: image.newest?.address
      ? { name: imageName || 'Imagen en Aire', imgEl: image.shown?.image, cfg: image.newest.placement }
      : undefined,
    presentation: deck && {
      title: deck.title || 'Presentación',
      slideIdx: deck.slideIdx,
      totalSlides: Math.max(1, deck.totalSlides),
      notes: deck.notes,
      curImg: slide.shown?.image,
      nextImg: previewAhead(slide),
    },
  }
}
