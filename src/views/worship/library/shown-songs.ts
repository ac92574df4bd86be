/*
 * Narrows the open library to what is searched for, afresh on each call; any tab other than
 * 'texts' counts as songs.
 */
import { searchSongs } from '#library/songs/search-songs'
import { libraryOf } from '#library/songs/song-library'
import type { Song, SongType } from '#model/songs/worship-records'
import { state } from '#state/state'
import { searched } from '../search'

/** Which library is open. */
export const shownType = (): SongType => (state.worshipLibSubTab === 'texts' ? 'text' : 'song')

export const shownSongs = (): readonly Song[] => searchSongs(libraryOf(shownType()), searched())
