import type { Song } from '#model/songs/worship-records'

/** A song as a file has it. */
export interface ImportedSong extends Song {
  /** Its file told no title, so it got one here, which may well be that of another song. */
  isNamedHere?: true
}

/** The title that a file told, or the one to show in its place. */
export const titled = (own: string, other: string): Pick<ImportedSong, 'title' | 'isNamedHere'> =>
  own ? { title: own } : { title: other, isNamedHere: true }
