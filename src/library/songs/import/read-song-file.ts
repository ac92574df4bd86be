import { withoutExtension } from '#library/without-extension'
import { uniqueStamp } from '#model/basics/chance'
import type { SongType } from '#model/songs/worship-records'
import { aboutSong } from '../chord-pro'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { markPastedSections } from '../pasted-sections'
import { type ImportedSong, titled } from './imported-song'
import { readJsonSongs } from './read-json-songs'
import { readXmlSongs } from './read-xml-songs'

const lineBetweenSongs = /^(?:={3,}|\{(?:ns|new_song)\})[ \t]*\r?$\n?/m

const readPlainSongs = (text: string, fileName: string): ImportedSong[] =>
  text.split(lineBetweenSongs).map((part, index) => {
    const { title, ...about } = aboutSong(part)
    return {
      id: `txt_${uniqueStamp()}_${index}`,
      ...titled(title, withoutExtension(fileName) || `Canción #${index + 1}`),
      ...about,
      defaultThemeId: '',
      slides: part.trim() ? parseEditorTextToSlides(markPastedSections(part)) : [],
    }
  })

/** Unlike "[VERSO 1]", with which the text of a song may begin. */
const beginsAsRecord = /^(\[\s*)?\{\s*"/

function readJson(text: string, type: SongType): ImportedSong[] | undefined {
  try {
    return readJsonSongs(JSON.parse(text), type)
  } catch (error) {
    if (beginsAsRecord.test(text)) throw error
    return undefined
  }
}

const withWords = (songs: ImportedSong[]) => songs.filter(({ slides }) => slides.length > 0)

/**
 * The songs in the text of a file: an export of Holyrics or of this desk, OpenLyrics, or plain text with lines of "==="
 * between songs. Fails when the file is damaged: the hall would read its code as lyrics.
 */
export function parseHolyricsUniversalImport(rawText: string, fileName = '', type: SongType = 'song'): ImportedSong[] {
  const text = rawText.trim()
  const inJson = /^[{[]/.test(text) && readJson(text, type)
  if (inJson) return withWords(inJson)
  // Also that of another program, whose code is no text to sing.
  if (text.startsWith('<') && /^<(?:\?xml|!doctype|html)|<song|<lyrics/i.test(text))
    return withWords(readXmlSongs(text, fileName))
  return withWords(readPlainSongs(rawText, fileName))
}
