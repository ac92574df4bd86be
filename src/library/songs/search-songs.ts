import { plainLetters } from '#model/basics/finder'
import type { Slide, Song } from '#model/songs/worship-records'

/** What a text is searched by: without accents, capitals and dots. */
export const normBibleSearchStr = (s: unknown): string =>
  plainLetters(String(s ?? ''))
    .replaceAll('.', '')
    .replace(/\s+/g, ' ')
    .trim()

const signs = /[,;:!?¡¿"“”«»()[\]'’…]/g
const signsAtEnd = new RegExp(`(?:${signs.source})+$`)

/** What words are searched by: who types a line that is being sung has heard no commas. */
export const wordsKey = (s: unknown): string => normBibleSearchStr(String(s ?? '').replace(signs, ''))

/** Records are replaced, never written into, so what was made of one stays true. */
const keys = new WeakMap<Song, string>()

function keyOf(song: Song): string {
  const known = keys.get(song)
  if (known !== undefined) return known
  const texts = [song.title, song.author, song.rawSlides, ...song.slides.map(({ text }) => text)]
  // Nobody types the sign between them, so nothing is found that goes from one to the next.
  const key = wordsKey(texts.join('\0'))
  keys.set(song, key)
  return key
}

/** Makes in idle moments what the first letter typed would wait for: with 3,000 songs 50 ms and more. */
export function prepareSearch(songs: readonly Song[]): void {
  let next = 0
  requestIdleCallback(function work(idle) {
    while (next < songs.length && idle.timeRemaining() > 1) keyOf(songs[next++] as Song)
    if (next < songs.length) requestIdleCallback(work)
  })
}

/** 0: its title begins with this, 1: has it further on, 2: its author or words have it, -1: nothing does. */
function rankOf(song: Song, wanted: string): number {
  const key = keyOf(song)
  const at = key.indexOf(wanted)
  if (at <= 0) return at
  return at < key.indexOf('\0') ? 1 : 2
}

/**
 * The songs with this in their title, author or words; all of them while nothing is searched. In a large library
 * a hundred songs may sing the title of the one that is wanted: titles come first.
 */
export function searchSongs(songs: readonly Song[], query: string): readonly Song[] {
  const wanted = wordsKey(query)
  if (!wanted) return songs
  const found: Song[][] = [[], [], []]
  for (const song of songs) found[rankOf(song, wanted)]?.push(song)
  return found.flat()
}

/** One letter stands everywhere: it finds songs, and marks nothing in them. */
const shortestMark = 2

/** The first slide whose words have this in them, or -1. */
export function findSlide(slides: readonly Slide[], query: string): number {
  const wanted = wordsKey(query)
  if (wanted.length < shortestMark) return -1
  return slides.findIndex(({ isBlank, text }) => !isBlank && wordsKey(text).includes(wanted))
}

/** The line of a slide in which this was found, or all of its text when it goes over a line's end. */
export const foundLine = ({ text }: Slide, query: string): string =>
  text.split('\n').find((line) => wordsKey(line).includes(wordsKey(query))) ?? text

/** A text in three parts, of which the middle one was searched; nothing when it is not in there as it stands. */
export function highlightLyricSearchMatch(
  text: string,
  query: string,
): [before: string, match: string, after: string] | undefined {
  const wanted = wordsKey(query)
  if (wanted.length < shortestMark) return undefined
  let folded = ''
  /** Where in the text each letter of the folded one stands. */
  const places: number[] = []
  let place = 0
  for (const letter of text) {
    const plain = plainLetters(letter).replace(signs, '')
    folded += plain
    for (let index = 0; index < plain.length; index++) places.push(place)
    place += letter.length
  }
  const start = folded.indexOf(wanted)
  if (start < 0) return undefined
  const from = places[start] ?? 0
  const match = text.slice(from, places[start + wanted.length]).replace(signsAtEnd, '')
  return [text.slice(0, from), match, text.slice(from + match.length)]
}
