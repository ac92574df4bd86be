import { ownSettings } from '#library/media/clip-settings'
import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import type { MediaFileEntry, OnAirMedia } from '#model/media/media-records'
import type { Press } from '#state/press'
import { state } from '#state/state'

/** What goes on air of an item: a copy with its settings. Those that stand in the clip editor go first, stored or not; the second console sends its own along. */
export function onAirRecord(press: Press, item: Readonly<MediaFileEntry>): OnAirMedia {
  const { id, name, url, mediaType, liveRefId, isAnnouncement } = item
  const isOpen = press.by !== 'second console' && id !== undefined && id === getCurrentlyEditedMediaObject()?.id
  return {
    id,
    name,
    url,
    mediaType,
    liveRefId,
    isAnnouncement,
    ...ownSettings(item),
    ...(isOpen && state.mediaPvwTransform),
    // A loop that is open in preview would begin anew before the next one comes.
    ...(isAnnouncement && { loopItem: false }),
  }
}
