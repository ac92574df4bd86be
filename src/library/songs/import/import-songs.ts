import { decodeText } from '#model/decode-text'
import type { SongType } from '#model/worship-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { prepareSearch } from '../search-songs'
import { libraryOf, setLibrary } from '../song-library'
import { smartSplitSongSlidesArray } from '../split-slides'
import { tagsWithThoseOf } from '../typed-tags'
import type { ImportedSong } from './imported-song'
import { type DuplicateMode, type Merged, mergeSongs } from './merge-songs'
import { parseHolyricsUniversalImport } from './read-song-file'

/** "original": as the file has them. "smart_short": long stanzas in several slides. */
export type CutMode = 'original' | 'smart_short'

/** The songs of all files in their order; a file that cannot be read has none. */
export async function readSongFiles(files: readonly File[]): Promise<ImportedSong[]> {
  const songs: ImportedSong[] = []
  for (const file of files) {
    try {
      songs.push(...parseHolyricsUniversalImport(decodeText(await file.arrayBuffer()), file.name))
    } catch (error) {
      console.warn(`${file.name} cannot be read:`, error)
    }
  }
  return songs
}

/** Brings these songs into a library and tells what became of them, and whether the store kept it. */
export async function importSongs(
  type: SongType,
  items: readonly ImportedSong[],
  cut: CutMode,
  duplicates: DuplicateMode,
): Promise<Merged & { isKept: boolean }> {
  const songs =
    cut === 'original' ? items : items.map((song) => ({ ...song, slides: smartSplitSongSlidesArray(song.slides) }))
  const merged = mergeSongs(type, libraryOf(type), songs, duplicates)
  state.customSlideTags = tagsWithThoseOf(
    items.flatMap(({ slides }) => slides),
    state.customSlideTags,
  )
  const kept = await Promise.all([setLibrary(type, merged.songs), save('customSlideTags')])
  prepareSearch(merged.songs)
  return { ...merged, isKept: kept.every(Boolean) }
}
