// A worker: in a large export it reads for half a second, in which no click would be answered.
import { decodeText } from '#model/basics/decode-text'
import type { SongType } from '#model/songs/worship-records'
import type { ImportedSong } from './imported-song'
import { parseHolyricsUniversalImport } from './read-song-file'

/** A page reads so many between two frames. */
const SONGS_AT_ONCE = 100

/** Some 250 pages. Longer ones are no songs, and no deck of slides could show them. */
const MOST_LETTERS = 500_000

const lengthOf = ({ slides }: ImportedSong) => slides.reduce((sum, { text }) => sum + text.length, 0)

async function readFile(file: File, type: SongType): Promise<ImportedSong[]> {
  try {
    const text = decodeText(await file.arrayBuffer())
    // Pictures and documents are full of zeros, texts have none.
    if (text.includes('\0')) return []
    return parseHolyricsUniversalImport(text, file.name, type).filter((song) => lengthOf(song) <= MOST_LETTERS)
  } catch (error) {
    console.warn(`${file.name} cannot be read:`, error)
    return []
  }
}

/** Some songs as JSON, a file that has none, or nothing: these were all. */
export type ReadSongs = string | { nothingIn: string } | null

const answer = (read: ReadSongs) => postMessage(read)

self.onmessage = async ({ data: { files, type } }: MessageEvent<{ files: readonly File[]; type: SongType }>) => {
  for (const [name, reading] of files.map((file) => [file.name, readFile(file, type)] as const)) {
    const songs = await reading
    if (songs.length === 0) answer({ nothingIn: name })
    for (let from = 0; from < songs.length; from += SONGS_AT_ONCE)
      answer(JSON.stringify(songs.slice(from, from + SONGS_AT_ONCE)))
  }
  answer(null)
}
