import { idOfKept } from '#library/bible/kept-passage'
import { setPlaylist } from '#library/songs/meeting-playlist'
import { mapChanged, withFields } from '#model/basics/plain-data'
import { state } from '#state/state'
import { editActiveEvent, itemsNow } from './setlists'

interface Look {
  themeId?: string
  bgPresetId?: string
}

/** Songs keep their style and background themselves; a passage has them where it was put for the meeting. */
export function setPassageLook(ids: readonly string[], look: Look): void {
  setPlaylist(
    mapChanged(state.worshipPlaylist, (entry) =>
      entry.type === 'verse' && ids.includes(idOfKept(entry)) ? withFields(entry, look) : entry,
    ),
  )
  const items = mapChanged(itemsNow(), (item) =>
    item.kind === 'verse' && ids.includes(idOfKept(item)) ? withFields(item, look) : item,
  )
  if (items !== itemsNow()) editActiveEvent({ items })
}
