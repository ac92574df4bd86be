import type { MediaCarouselEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media-records'
import { state } from '#state/state'

function isCarouselEmpty({ carouselId, folder: ownFolder }: Readonly<MediaCarouselEntry>): boolean {
  const profile = state.savedCarousels.find(({ id }) => id === carouselId)
  const folder = profile?.folder || ownFolder || 'Todas'
  return !state.videoLoopsBank.some(
    (item) =>
      (item.mediaType === 'image' || item.mediaType === 'video') &&
      (folder === 'Todas' || (item.folder || 'General') === folder),
  )
}

/** The camera or screen that an item names, for as long as it gives a picture: its microphone may outlive it. */
export function captureOf({ id, liveRefId }: Readonly<OnAirMedia>): MediaStream | undefined {
  const stream = state._liveMediaStreamsRegistry.get(liveRefId || id || '')
  return stream?.getVideoTracks().some(({ readyState }) => readyState === 'live') ? stream : undefined
}

/** Whether it can't be played any more. A file that is gone shows only when it is loaded. */
export function isMediaAssetOffline(item: Readonly<MediaPlaylistEntry> | undefined): boolean {
  if (!item) return true
  if (item.mediaType === 'carousel') {
    return !state.savedCarousels.some(({ id }) => id === item.carouselId) || isCarouselEmpty(item)
  }
  if (item.mediaType === 'live') return !captureOf(item)
  return !item.url || item._markedOffline === true
}
