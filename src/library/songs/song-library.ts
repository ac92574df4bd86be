import type { Song, SongType, WorshipItemType } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

const fields = { song: 'songsDb', text: 'freeTextsDb' } as const

export const libraryOf = (type: SongType): Song[] => state[fields[type]]

/** The song or text as it is now; a passage has no record. */
export const findSong = (type: WorshipItemType, id: string): Song | undefined =>
  type === 'verse' ? undefined : libraryOf(type).find((song) => song.id === id)

/** Puts another list in place of a library: reordered, longer or shorter. Answers whether the store kept it. */
export function setLibrary(type: SongType, songs: Song[]): Promise<boolean> {
  state[fields[type]] = songs
  raise('worship')
  return save(fields[type])
}

/** Writes one song at its place, or at the top of the library when it is new there. */
export function putSong(type: SongType, song: Song): Promise<boolean> {
  const library = libraryOf(type)
  const at = library.findIndex(({ id }) => id === song.id)
  return setLibrary(type, at < 0 ? [song, ...library] : library.with(at, song))
}
