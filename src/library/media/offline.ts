import type { MediaBankItem, MediaCarouselEntry, MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { state } from '#state/state'

type CarouselCopy = Readonly<Pick<MediaCarouselEntry, 'carouselId'> & Partial<Pick<MediaCarouselEntry, 'folder'>>>

/** Whether a carousel of this folder shows an item. */
export const isShownByCarousel =
  (folder: string) =>
  ({ mediaType, folder: own }: Readonly<MediaBankItem>): boolean =>
    (mediaType === 'image' || mediaType === 'video') && (folder === 'Todas' || (own || 'General') === folder)

/** Whether the folder of a carousel, or else of its copy in a running order, holds nothing to show. */
export function isCarouselEmpty({ carouselId, folder: ownFolder }: CarouselCopy): boolean {
  const profile = state.savedCarousels.find(({ id }) => id === carouselId)
  return !state.videoLoopsBank.some(isShownByCarousel(profile?.folder || ownFolder || 'Todas'))
}

/** The camera or screen that an item names, for as long as it gives a picture: its microphone may outlive it. */
export function captureOf({ id, liveRefId }: Readonly<OnAirMedia>): MediaStream | undefined {
  const stream = state._liveMediaStreamsRegistry.get(liveRefId || id || '')
  return stream?.getVideoTracks().some(({ readyState }) => readyState === 'live') ? stream : undefined
}

/** The address of a picked file ends with the desk. The second console has a bank of its own, which lacks what was picked in the main one. */
const isForgotten = (url: string) =>
  url.startsWith('blob:') && !state.IS_COMPANION_CONTROL_WIN && !state.videoLoopsBank.some((item) => item.url === url)

/** A camera is open in the main console, which has its item for as long. */
const isInBank = ({ id, liveRefId }: Readonly<OnAirMedia>) =>
  state.videoLoopsBank.some((item) => item.id === id || item.id === liveRefId)

/** Whether it can't be played any more. A file that is gone from the disk shows only when it is loaded. */
export function isMediaAssetOffline(item: Readonly<MediaPlaylistEntry> | undefined): boolean {
  if (!item) return true
  if (item.mediaType === 'carousel') {
    return !state.savedCarousels.some(({ id }) => id === item.carouselId) || isCarouselEmpty(item)
  }
  if (item.mediaType === 'live') return state.IS_COMPANION_CONTROL_WIN ? !isInBank(item) : !captureOf(item)
  return !item.url || item._markedOffline === true || isForgotten(item.url)
}
