import { idOfKept, isPassageShown } from '#library/bible/kept-passage'
import { setPassageLook } from '#library/setlists/passage-look'
import { findSong } from '#library/songs/song-library'
import { broadcastState } from '#live/windows/live-sync'
import { mapChanged } from '#model/basics/plain-data'
import type { LiveWorshipState, PreviewWorshipItem, WorshipPlaylistEntry } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { save } from '#state/save'
import { state } from '#state/state'
import { takeBackground } from './background'
import { editSong } from './edit-song'

/** Whether the entry of the playlist is what this deck shows. */
export const isShownIn = (deck: LiveWorshipState | PreviewWorshipItem | null, entry: WorshipPlaylistEntry): boolean =>
  deck !== null &&
  (entry.type === 'verse' ? isPassageShown(deck, entry) : deck.refId === entry.refId || deck.title === entry.title)

export const isPlaylistEntryOnAir = (entry: WorshipPlaylistEntry): boolean => {
  const live = state.liveWorshipState
  return live.active && !live.closing && isShownIn(live, entry)
}

type Look = { themeId: string } | { bgPresetId: string }

/** Gives an entry another text style or background. Its song keeps it, and what is on air changes with it. */
export function setPlaylistEntryLook(press: Press, entryId: string, look: Look): void {
  const entry = state.worshipPlaylist.find(({ id }) => id === entryId)
  if (!entry) return
  const isOnAir = isPlaylistEntryOnAir(entry)
  const entries = mapChanged(state.worshipPlaylist, (each) => (each === entry ? { ...each, ...look } : each))
  if (entry.type !== 'verse' && findSong(entry.type, entry.refId)) {
    editSong(entry.type, entry.refId, 'themeId' in look ? { defaultThemeId: look.themeId } : look)
  }
  if (entry.type === 'verse') setPassageLook([idOfKept(entry)], look)
  // Where the same one stands once more, it keeps the look that it has there.
  state.worshipPlaylist = entries
  save('worshipPlaylist')
  const item = state.previewWorshipItem
  if (!isOnAir && isShownIn(item, entry) && item) state.previewWorshipItem = { ...item, ...look }
  raise('worship')
  if (!isOnAir) return
  if ('bgPresetId' in look) takeBackground(press, look.bgPresetId)
  else if (look.themeId) {
    state.liveWorshipState = { ...state.liveWorshipState, themeId: look.themeId }
    broadcastState()
  }
}
