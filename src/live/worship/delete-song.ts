import { libraryOf, setLibrary } from '#library/songs/song-library'
import type { SongType } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { save } from '#state/save'
import { state } from '#state/state'

/**
 * Deletes a song or text wherever it stands: in its library, the playlist, the preview, the editor and on air. One that
 * is filed in both libraries has the same id there, and stays where the other one is meant.
 */
export function deleteSong(press: Press, type: SongType, id: string): void {
  const { previewWorshipItem: prepared, liveWorshipState: live } = state
  if (prepared?.refId === id && prepared.itemType === type) state.previewWorshipItem = null
  if (state.editingWorshipItem?.id === id) state.editingWorshipItem = null
  if (live.refId === id && live.itemType === type) actions.closeLiveWorshipSong?.(press, { immediate: true })
  state.worshipPlaylist = state.worshipPlaylist.filter((entry) => entry.type !== type || entry.refId !== id)
  save('worshipPlaylist')
  setLibrary(
    type,
    libraryOf(type).filter((song) => song.id !== id),
  )
}
