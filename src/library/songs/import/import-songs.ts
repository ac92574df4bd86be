import { endWhenSilent } from '#draw/ask-worker'
import { withIdsOfLostSongs } from '#library/setlists/lost-songs'
import type { SongType } from '#model/songs/worship-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { prepareSearch } from '../search-songs'
import { libraryOf, setLibrary } from '../song-library'
import { smartSplitSongSlidesArray } from '../split-slides'
import { tagsWithThoseOf } from '../typed-tags'
import type { ImportedSong } from './imported-song'
import { type DuplicateMode, mergeSongs, type SongImport, startImport } from './merge-songs'
import type { ReadSongs } from './read-files'

/** "original": as the file has them. "smart_short": long stanzas in several slides. */
export type CutMode = 'original' | 'smart_short'

/** Between two portions clicks are answered and pictures drawn. */
const PORTION = 100

/** To hand over a file takes the page up to a millisecond. */
const FILES_AT_ONCE = 50

/** The songs or texts of all files in their order, and the names of the files that have none or cannot be read. */
export function readSongFiles(
  files: readonly File[],
  type: SongType,
): Promise<{ songs: ImportedSong[]; empty: string[] }> {
  const worker = new Worker(new URL('./read-files.ts', import.meta.url), { type: 'module' })
  const songs: ImportedSong[] = []
  const empty: string[] = []
  let handedOver = 0
  return new Promise<{ songs: ImportedSong[]; empty: string[] }>((resolve, reject) => {
    const handOver = () => {
      if (handedOver >= files.length) return resolve({ songs, empty })
      worker.postMessage({ files: files.slice(handedOver, handedOver + FILES_AT_ONCE), type })
      handedOver += FILES_AT_ONCE
    }
    worker.onmessage = ({ data }: MessageEvent<ReadSongs>) => {
      if (data === null) handOver()
      else if (typeof data === 'object') empty.push(data.nothingIn)
      else songs.push(...JSON.parse(data))
    }
    worker.onerror = ({ message }) => reject(new Error(message))
    endWhenSilent(worker, reject)
    handOver()
  }).finally(() => worker.terminate())
}

/** Brings these songs into a library and tells what became of them, and whether the store kept it. */
export async function importSongs(
  type: SongType,
  read: readonly ImportedSong[],
  cut: CutMode,
  duplicates: DuplicateMode,
): Promise<SongImport & { isKept: boolean }> {
  const items = withIdsOfLostSongs(type, read)
  const run = startImport(type, libraryOf(type), items, duplicates)
  let isKept: Promise<boolean>[] = []
  for (let from = 0; from < items.length; from += PORTION) {
    const portion = items.slice(from, from + PORTION)
    const songs =
      cut === 'original'
        ? portion
        : portion.map((song) => ({ ...song, slides: smartSplitSongSlidesArray(song.slides), keepsSlides: true }))
    state.customSlideTags = tagsWithThoseOf(
      portion.flatMap(({ slides }) => slides),
      state.customSlideTags,
    )
    // The last save tells of all: what an earlier one could not keep is still due.
    isKept = [setLibrary(type, mergeSongs(libraryOf(type), songs, run)), save('customSlideTags')]
    await new Promise((resolve) => setTimeout(resolve))
  }
  prepareSearch(libraryOf(type))
  return { ...run, isKept: (await Promise.all(isKept)).every(Boolean) }
}
