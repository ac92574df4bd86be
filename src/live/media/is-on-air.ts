/*
 * Tells from the shared state whether a given item is on air, and which type it is. Carousels are
 * asked about first, by id; a file's type then picks the flag and record it is compared with, and
 * what is neither audio nor image counts as video.
 */
import type { MediaPlaylistEntry, OnAirMedia } from '#model/media/media-records'
import { detectMediaAssetType } from '#model/media/media-types'
import { state } from '#state/state'

type Named = Partial<Pick<MediaPlaylistEntry, 'mediaType' | 'name'>>

export const typeOf = ({ mediaType, name = '' }: Readonly<Named>): NonNullable<typeof mediaType> =>
  mediaType || detectMediaAssetType(name)

export function isCarouselOnAir(id?: string): boolean {
  const { active, carouselId } = state.folderSlideshowState
  return active && carouselId === id
}

/** Whether this very item is on air. Files are told apart by their addresses, carousels by their ids. */
export function isMediaOnAir(item: Readonly<MediaPlaylistEntry>): boolean {
  if (item.mediaType === 'carousel') return isCarouselOnAir(item.carouselId)
  const { isProgramAudioOnAir, isEventImageOnAir, isEventVideoOnAir } = state
  // The flag is needed besides the address, for a record alone doesn't prove that it is shown.
  const plays = (isOnAir: boolean, shown: OnAirMedia | null) => isOnAir && shown?.url === item.url
  const type = typeOf(item)
  if (type === 'audio') return plays(isProgramAudioOnAir, state.activePgmAudioItem)
  if (type === 'image') return plays(isEventImageOnAir, state.activePgmImageItem)
  return plays(isEventVideoOnAir, state.activePgmVideoItem)
}
