/*
 * Turns the parsed JSON of an export into songs ready for merging. An export of this program goes
 * through readSongs, and its stored fields are then laid over what readItem makes of them;
 * anything else is treated as a list of foreign items for readItem alone. There the slides come
 * from ready slides, from paragraphs or from plain text, in that order of preference.
 */
import { uniqueStamp } from '#model/basics/chance'
import { asText, isRecord, records } from '#model/basics/plain-data'
import { readSigns } from '#model/basics/signs'
import { normalizeSlideMeta, readSongs } from '#model/songs/read-song'
import type { Slide, Song, SongType } from '#model/songs/worship-records'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { markPastedSections } from '../pasted-sections'
import { APP } from './export-songs'
import { type ImportedSong, titled } from './imported-song'
import { readForeignSlides } from './read-foreign-slide'
import { parseHolyricsParagraphObject, wordsOfSlide } from './read-paragraph'

type Item = Record<string, unknown>

/** The first of these fields in which something stands. */
const textOf = (item: Item, ...fields: string[]): string =>
  fields.map((field) => readSigns(asText(item[field])).trim()).find(Boolean) ?? ''

/**
 * Gives a list so that flatMap can drop an entry that is neither text nor record. The index still
 * counts dropped entries.
 */
function readSlide(entry: unknown, index: number): Slide[] {
  if (typeof entry === 'string') return [normalizeSlideMeta(wordsOfSlide(entry), index)]
  if (!isRecord(entry)) return []
  const text = wordsOfSlide(entry.text)
  // A missing count becomes NaN, which is not above 0, so the field is left out.
  const bars = Number(entry.bars)
  const slide = {
    ...(bars > 0 ? { bars } : {}),
    tag: textOf(entry, 'tag', 'label') || (entry.isBlank ? 'VACIO' : `VERSO ${index + 1}`),
    text,
    isBlank: Boolean(entry.isBlank) || !text,
    metaTags: entry.metaTags ?? { ACORDES: asText(entry.chords), CUE: asText(entry.cue) },
  }
  return [normalizeSlideMeta(slide, index)]
}

/** The order in which a song is sung, as in "1,2,3,2". */
function inOrder(slides: Slide[][], order: unknown): Slide[][] {
  const written = asText(order)
  if (!/^[\d,\s]+$/.test(written)) return slides
  // With three slides "1,2,3,2" gives the first, second, third and second again, the same objects
  // and not copies. Numbers out of range, 0 included, cut an empty slice and vanish; if nothing
  // remains, the file's own order holds.
  const sung = written.split(/[,\s]+/).flatMap((number) => slides.slice(Number(number) - 1, Number(number)))
  return sung.length > 0 ? sung : slides
}

function slidesOf(item: Item): Slide[] {
  // An array settles it even when empty: paragraphs and text are then not looked at.
  if (Array.isArray(item.slides)) return readForeignSlides(item.slides.flatMap(readSlide)).flat()
  const lyrics = isRecord(item.lyrics) ? item.lyrics : {}
  const paragraphs = [lyrics.paragraphs, item.paragraphs]
    .map((list) => records<Item>(list))
    .find(({ length }) => length)
  if (paragraphs) {
    const slides = paragraphs.map((each, index) => parseHolyricsParagraphObject(each, index, paragraphs.length))
    // Sections are read before the order is applied, so each paragraph is seen once and in file
    // order. One that splits into several slides stays a group, and the numbers still point at
    // paragraphs.
    return inOrder(readForeignSlides(slides), item.order).flat()
  }
  const text = [lyrics.full_text, item.text, item.lyrics].find((value) => typeof value === 'string')
  return parseEditorTextToSlides(markPastedSections(asText(text)))
}

function bpmOf({ bpm }: Item): number | '' {
  // An empty result means unknown, and on overwriting the library keeps its own value. "72.6"
  // becomes 73; 20 and less, or no number at all, become empty.
  const beats = Number(bpm)
  return beats > 20 && beats < Infinity ? Math.round(beats) : ''
}

function readItem(item: Item, index: number): ImportedSong {
  // The index keeps ids apart when a file repeats one: 7 in first place becomes hly_7_0.
  const id = asText(item.id)
  const note = textOf(item, 'note')
  return {
    id: id ? `hly_${id}_${index}` : `imp_${uniqueStamp()}_${index}`,
    ...titled(textOf(item, 'title', 'name', 'nome'), `Canción Importada #${index + 1}`),
    author: textOf(item, 'author', 'artist', 'autor'),
    key: textOf(item, 'key', 'tom', 'tonality'),
    bpm: bpmOf(item),
    defaultThemeId: asText(item.defaultThemeId),
    slides: slidesOf(item),
    ...(isRecord(item.midi) ? { midi: item.midi as unknown as Song['midi'] } : {}),
    ...(note ? { note } : {}),
  }
}

/** Holyrics puts a song about itself into its exports. */
const isWelcome = (item: Item) => textOf(item, 'title') === 'Holyrics' && asText(item.artist).includes('Software & App')

/** Playlists and setlists know a song by its id: from a backup it comes back as it was. */
function readOwnSong({ rawSlides, ...own }: Song, index: number): ImportedSong {
  const song = readItem({ ...own }, index)
  // The stored fields win, id and slides among them. The title goes last, since a song stored
  // without one needs the title made here.
  return { ...song, ...own, title: song.title }
}

/** The songs of an export, of Holyrics or of this desk; of its whole studio the songs or the texts. */
export function readJsonSongs(json: unknown, type: SongType): ImportedSong[] {
  const { songs, items, app, songsDb, freeTextsDb } = isRecord(json) ? json : {}
  const inStudio = type === 'song' ? songsDb : freeTextsDb
  // Only the beginning is compared, as the export writes a version behind the name.
  const own = asText(app).startsWith(APP) ? songs : inStudio
  // Each new song goes to the top of the library.
  if (own) return (readSongs(own) ?? []).map(readOwnSong).reverse()
  const list = [json, songs, items].find(Array.isArray) ?? [json]
  // The welcome song is dropped only from a longer list; alone, it is read like any other.
  return list.flatMap((item, index) =>
    isRecord(item) && !(list.length > 1 && isWelcome(item)) ? readItem(item, index) : [],
  )
}
