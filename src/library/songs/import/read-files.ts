// A worker: in a large export it reads for half a second, in which no click would be answered.
import { decodeText } from '#model/decode-text'
import type { ImportedSong } from './imported-song'
import { parseHolyricsUniversalImport } from './read-song-file'

/** A page reads so many between two frames. */
const SONGS_AT_ONCE = 100

async function readFile(file: File): Promise<ImportedSong[]> {
  try {
    return parseHolyricsUniversalImport(decodeText(await file.arrayBuffer()), file.name)
  } catch (error) {
    console.warn(`${file.name} cannot be read:`, error)
    return []
  }
}

/** The songs go as JSON, and nothing tells that these were all. */
self.onmessage = async ({ data: files }: MessageEvent<readonly File[]>) => {
  for (const file of files) {
    const songs = await readFile(file)
    for (let from = 0; from < songs.length; from += SONGS_AT_ONCE)
      postMessage(JSON.stringify(songs.slice(from, from + SONGS_AT_ONCE)))
  }
  postMessage(null)
}
