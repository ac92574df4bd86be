import { withoutExtension } from '#library/without-extension'
import { uniqueStamp } from '#model/basics/chance'
import { childrenOf, descendantsOf, readXml, textIn, type XmlElement } from '#model/basics/read-xml'
import type { Slide } from '#model/songs/worship-records'
import { type ImportedSong, titled } from './imported-song'
import { normalizeHolyricsSectionTag } from './section-tag'

const named = (elements: XmlElement[], wanted: string) => elements.filter(({ name }) => name === wanted)

const textOfFirst = ([first]: XmlElement[]): string => (first ? textIn(first).trim() : '')

/** The text with its line breaks, without what is meant for the band. */
const written = ({ name, content }: XmlElement): string =>
  name === 'comment'
    ? ''
    : content.map((part) => (typeof part === 'string' ? part : written(part))).join('') +
      (/^(?:br|lines?)$/.test(name) ? '\n' : '')

/** Files are indented, and an empty line would cut the slide in two once it is edited. */
const linesIn = (verse: XmlElement): string =>
  written(verse)
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .join('\n')

function readVerse(verse: XmlElement, index: number): [name: string, slide: Slide] {
  const name = verse.attributes.name?.trim() || `V${index + 1}`
  const text = linesIn(verse)
  const tag = normalizeHolyricsSectionTag(name, text ? name.toUpperCase() : 'INSTRUMENTAL')
  return [name.toLowerCase(), { tag, text, isBlank: !text, metaTags: {} }]
}

function readSong(song: XmlElement, index: number, fileName: string): ImportedSong {
  const elements = [song, ...descendantsOf(song)]
  const firstIn = (list: string, name: string) => textOfFirst(named(named(elements, list).flatMap(descendantsOf), name))
  const verses = named(named(elements, 'lyrics').flatMap(childrenOf), 'verse').map(readVerse)
  const byName = new Map(verses)
  const order = textOfFirst(named(elements, 'verseOrder')).toLowerCase().split(/\s+/)
  const sung = order.flatMap((name) => byName.get(name) ?? [])
  return {
    id: `xml_${uniqueStamp()}_${index}`,
    ...titled(firstIn('titles', 'title'), withoutExtension(fileName) || `Canción XML #${index + 1}`),
    author: firstIn('authors', 'author'),
    key: textOfFirst(named(elements, 'key')),
    bpm: '',
    defaultThemeId: '',
    slides: sung.length > 0 ? sung : verses.map(([, slide]) => slide),
  }
}

/** The songs of an OpenLyrics text. */
export function readXmlSongs(text: string, fileName: string): ImportedSong[] {
  const root = readXml(text)
  const songs = named([root, ...descendantsOf(root)], 'song')
  return (songs.length > 0 ? songs : [root]).map((song, index) => readSong(song, index, fileName))
}
