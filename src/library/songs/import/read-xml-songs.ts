/*
 * Turns OpenLyrics XML into imported songs. The text is parsed into a tree, and each song element
 * is read by itself: its verses become slides, translations are left out, and the slides are then
 * laid out in the order in which they are sung. Verses and cleaned slides are matched by their
 * index, so neither list may be filtered or sorted between those steps.
 */
import { withoutExtension } from '#library/without-extension'
import { uniqueStamp } from '#model/basics/chance'
import { childrenOf, descendantsOf, readXml, textIn, type XmlElement } from '#model/basics/read-xml'
import { readSigns } from '#model/basics/signs'
import type { Slide } from '#model/songs/worship-records'
import { type ImportedSong, titled } from './imported-song'
import { readForeignSlides } from './read-foreign-slide'
import { normalizeHolyricsSectionTag } from './section-tag'

const named = (elements: XmlElement[], wanted: string) => elements.filter(({ name }) => name === wanted)

/**
 * Gives an empty string for an empty list. A blank first element is not skipped, so callers must
 * put the preferred one in front.
 */
const textOfFirst = ([first]: XmlElement[]): string => (first ? readSigns(textIn(first)).trim() : '')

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

/**
 * A transliteration counts as a language of its own: lang "he" with translit "en" gives "he en".
 * Elements without these attributes share the empty string.
 */
const languageOf = ({ attributes }: XmlElement): string =>
  [attributes.lang ?? attributes['xml:lang'], attributes.translit].filter(Boolean).join(' ')

interface Verse {
  name: string
  language: string
  slide: Slide
}

function readVerse(verse: XmlElement, index: number): Verse {
  const name = verse.attributes.name?.trim() || `V${index + 1}`
  const text = linesIn(verse)
  // The fallback is used only for a name that says nothing, such as "." or "-"; an empty verse
  // named "e" keeps the tag E.
  const tag = normalizeHolyricsSectionTag(name, text ? name.toUpperCase() : 'INSTRUMENTAL')
  return {
    name: name.toLowerCase(),
    language: languageOf(verse),
    slide: { tag, text, isBlank: !text, metaTags: {} },
  }
}

/**
 * The verses in the language that has most of them, of equal ones in the first. Another language has a part of the song
 * where it shares no verse with what is sung already; else it is a translation.
 */
function inOneLanguage(verses: readonly Verse[]): Verse[] {
  const namesIn = (wanted: string) => [
    ...new Set(verses.flatMap(({ name, language }) => (language === wanted ? name : []))),
  ]
  const languages = [...new Set(verses.map(({ language }) => language))]
  const sung = new Set<string>()
  // With v1 and v2 in English, v1 in German and b in Spanish, English goes first with two names,
  // German is dropped because it shares v1, and Spanish stays for b. The sort is stable, so equal
  // languages keep the order of the file.
  const kept = languages
    .toSorted((a, b) => namesIn(b).length - namesIn(a).length)
    .filter((language) => {
      const names = namesIn(language)
      const isPart = !names.some((name) => sung.has(name))
      // Must happen during the filtering, as each later language is checked against the names
      // gathered so far.
      if (isPart) for (const name of names) sung.add(name)
      return isPart
    })
  // Filters the original list, so verses keep their order in the file, not that of the sorted
  // languages.
  return verses.filter(({ language }) => kept.includes(language))
}

function readSong(song: XmlElement, index: number, fileName: string): ImportedSong {
  // Includes the element itself, so that a file whose root is lyrics still yields its verses.
  const elements = [song, ...descendantsOf(song)]
  const allIn = (list: string, name: string) => named(named(elements, list).flatMap(descendantsOf), name)
  const verses = inOneLanguage(named(named(elements, 'lyrics').flatMap(childrenOf), 'verse').map(readVerse))
  const slides = readForeignSlides(verses.map(({ slide }) => slide))
  const byName = new Map(verses.map(({ name }, index) => [name, slides[index] ?? []]))
  const order = textOfFirst(named(elements, 'verseOrder')).toLowerCase().split(/\s+/)
  // For "v1 C e x c" the unknown x drops out and c is sung twice, with the same slide objects in
  // both places. Without an order nothing is found, and all slides are used as they stand.
  const sung = order.flatMap((name) => byName.get(name) ?? [])
  const titles = allIn('titles', 'title')
  // Titles in the language of the first kept verse go ahead of the others, so English verses pick
  // "Bread" even where "Brot" comes first.
  const ownTitles = titles.filter((title) => languageOf(title) === verses[0]?.language)
  return {
    id: `xml_${uniqueStamp()}_${index}`,
    ...titled(textOfFirst([...ownTitles, ...titles]), withoutExtension(fileName) || `Canción XML #${index + 1}`),
    author: textOfFirst(allIn('authors', 'author')),
    key: textOfFirst(named(elements, 'key')),
    bpm: '',
    defaultThemeId: '',
    slides: sung.length > 0 ? sung : slides.flat(),
  }
}

/** The songs of an OpenLyrics text. */
export function readXmlSongs(text: string, fileName: string): ImportedSong[] {
  const root = readXml(text)
  const songs = named([root, ...descendantsOf(root)], 'song')
  // Without a song element, the root itself is read as one song.
  return (songs.length > 0 ? songs : [root]).map((song, index) => readSong(song, index, fileName))
}
