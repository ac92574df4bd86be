import { setPlaylist, signOf } from '#library/songs/meeting-playlist'
import { mapChanged, withFields } from '#model/basics/plain-data'
import { state } from '#state/state'
import { editActiveEvent, itemsNow } from './setlists'

interface Look {
  themeId?: string
  bgPresetId?: string
}

/** Songs keep their style and background themselves; a passage has them where it was put for the meeting. */
export function setPassageLook(title: string, look: Look): void {
  setPlaylist(
    mapChanged(state.worshipPlaylist, (entry) =>
      entry.type === 'verse' && entry.title === title ? withFields(entry, look) : entry,
    ),
  )
  const items = mapChanged(itemsNow(), (item) =>
    item.kind === 'verse' && item.name === `${signOf.verse} ${title}` ? withFields(item, look) : item,
  )
  if (items !== itemsNow()) editActiveEvent({ items })
}
