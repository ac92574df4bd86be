import { getCurrentlyEditedMediaObject } from '#library/media/open-item'
import { clipSettingsAtStart, type MediaFileEntry, type OnAirMedia } from '#model/media-records'
import { state } from '#state/state'

const settings = Object.keys(clipSettingsAtStart()) as (keyof OnAirMedia)[]
const recorded = ['id', 'name', 'url', 'mediaType', 'liveRefId', ...settings] as const

/** What goes on air of an item: a copy with its settings. Those that stand in the clip editor go first, stored or not. */
export function onAirRecord(item: Readonly<MediaFileEntry | OnAirMedia>): OnAirMedia {
  const isOpen = item.id !== undefined && item.id === getCurrentlyEditedMediaObject()?.id
  const launched: OnAirMedia = isOpen ? { ...item, ...state.mediaPvwTransform } : item
  return Object.fromEntries(
    recorded.flatMap((field) => (launched[field] === undefined ? [] : [[field, launched[field]]])),
  )
}
