import { withoutExtension } from '#library/without-extension'
import { uniqueStamp } from '#model/chance'
import type { SongType } from '#model/worship-records'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { markPastedSections } from '../pasted-sections'
import { type ImportedSong, titled } from './imported-song'
import { readJsonSongs } from './read-json-songs'
import { readXmlSongs } from './read-xml-songs'

const lineBetweenSongs = /^={3,}\r?$\n?/m

const readPlainSongs = (text: string, fileName: string): ImportedSong[] =>
  text.split(lineBetweenSongs).map((part, index) => ({
    id: `txt_${uniqueStamp()}_${index}`,
    ...titled('', withoutExtension(fileName) || `Canción #${index + 1}`),
    author: '',
    key: '',
    bpm: '',
    defaultThemeId: '',
    slides: part.trim() ? parseEditorTextToSlides(markPastedSections(part)) : [],
  }))

/** What a reader finds, or nothing when the text only looks like its form. */
function attempt(read: () => ImportedSong[]): ImportedSong[] | undefined {
  try {
    return read()
  } catch {
    return undefined
  }
}

const withWords = (songs: ImportedSong[] = []) => songs.filter(({ slides }) => slides.length > 0)

/** The songs in the text of a file: an export of Holyrics or of this desk, OpenLyrics, or plain text with lines of "===" between songs. */
export function parseHolyricsUniversalImport(rawText: string, fileName = '', type: SongType = 'song'): ImportedSong[] {
  const text = rawText.trim()
  if (/^[{[]/.test(text)) {
    const songs = attempt(() => readJsonSongs(JSON.parse(text), type))
    if (songs) return withWords(songs)
  }
  if (text.startsWith('<') && /<song|<lyrics/.test(text)) {
    const songs = withWords(attempt(() => readXmlSongs(text, fileName)))
    if (songs.length > 0) return songs
  }
  return withWords(readPlainSongs(rawText, fileName))
}
