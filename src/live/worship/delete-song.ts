import { libraryOf, setLibrary } from '#library/songs/song-library'
import type { SongType } from '#model/worship-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { closeLiveWorshipSong } from './close'

/** Deletes a song or text wherever it stands: in its library, the playlist, the preview, the editor and on air. */
export function deleteSong(type: SongType, id: string): void {
  if (state.previewWorshipItem?.refId === id) state.previewWorshipItem = null
  if (state.editingWorshipItem?.id === id) state.editingWorshipItem = null
  if (state.liveWorshipState.refId === id) closeLiveWorshipSong({ immediate: true })
  state.worshipPlaylist = state.worshipPlaylist.filter((entry) => entry.type === 'verse' || entry.refId !== id)
  save('worshipPlaylist')
  setLibrary(
    type,
    libraryOf(type).filter((song) => song.id !== id),
  )
}
