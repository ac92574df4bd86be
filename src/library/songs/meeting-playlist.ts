import { newId } from '#model/basics/chance'
import { movedTo } from '#model/basics/lists'
import type { Song, SongType, WorshipPlaylistEntry } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

export const signOf = { song: '🎵', text: '📝', verse: '📖' } as const

/** Puts another order of the meeting in place of this one. */
export function setPlaylist(entries: WorshipPlaylistEntry[]): void {
  if (entries === state.worshipPlaylist) return
  state.worshipPlaylist = entries
  save('worshipPlaylist')
  raise('worship')
}

export const moveWorshipPlaylistItem = (id: string, targetId?: string): void =>
  setPlaylist(movedTo(state.worshipPlaylist, id, targetId))

/** Puts a song or text at the end of the meeting's playlist, and of the active setlist. */
export function addToMeeting(type: SongType, { id, title, defaultThemeId = '', bgPresetId = '' }: Song): void {
  setPlaylist([
    ...state.worshipPlaylist,
    { id: newId('wp'), type, refId: id, title, themeId: defaultThemeId, bgPresetId },
  ])
  actions.addMasterEventItem?.({ kind: type, refId: id, themeId: defaultThemeId, name: `${signOf[type]} ${title}` })
}
