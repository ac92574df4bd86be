import { signOf } from '#library/songs/meeting-playlist'
import { normBibleSearchStr } from '#library/songs/search-songs'
import { libraryOf } from '#library/songs/song-library'
import type { MasterEvent } from '#model/setlists/running-order-records'
import type { Song, SongType, WorshipPlaylistEntry } from '#model/songs/worship-records'
import { state } from '#state/state'

/**
 * Songs that come in under the title of a deleted one, with its id: so the setlists and playlists that still name it
 * have it again.
 */
export function withIdsOfLostSongs<S extends Song>(type: SongType, songs: readonly S[]): S[] {
  const library = libraryOf(type)
  const ids = new Set(library.map(({ id }) => id))
  const titles = new Set(library.map(({ title }) => normBibleSearchStr(title)))
  const inPlaylist = (entries: readonly WorshipPlaylistEntry[] = []) =>
    entries.flatMap((entry) => (entry.type === type ? [[entry.refId, entry.title] as const] : []))
  const inSetlist = ({ items }: MasterEvent) =>
    items.flatMap((item) =>
      item.kind === type ? [[item.refId, item.name.replace(`${signOf[type]} `, '')] as const] : [],
    )
  const named = [
    ...inPlaylist(state.worshipPlaylist),
    ...state.events.flatMap((event) => [...inSetlist(event), ...inPlaylist(event.worshipPlaylist)]),
  ]
  const gone = named.filter(([id]) => id && !ids.has(id))
  const lost = new Map(gone.map(([id, title]) => [normBibleSearchStr(title), id]))
  // In a backup a song has its own id, whatever others have its title.
  const known = new Set([...ids, ...gone.map(([id]) => id)])
  return songs.map((song) => {
    const title = normBibleSearchStr(song.title)
    const id = known.has(song.id) || titles.has(title) ? undefined : lost.get(title)
    return id ? { ...song, id } : song
  })
}
