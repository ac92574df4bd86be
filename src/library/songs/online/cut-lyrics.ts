/*
 * Cuts raw lyrics into slides with empty lines between them. Times go first, then section names
 * are marked, and each stanza is cut on its own, so no slide holds lines of two stanzas. The
 * frames come last, where they are asked for and not there yet.
 */
import { isStandaloneChordLine } from '../chord-line'
import { readHeader, readTagLine } from '../editor-lines'
import { markPastedSections } from '../pasted-sections'
import { type SplitMode, smartGroupStanzaLinesIntoShortSlides } from '../split-slides'
import { withoutTimes } from './search-lyrics'

export interface LyricsCut {
  /** A number is that of the lines of a slide, "0" leaves stanzas whole. */
  mode: SplitMode | '0' | '2' | '3' | '4'
  addsIntro: boolean
  addsFinal: boolean
}

const beginsEmpty = /^\[\s*(?:intro|vac[ií]o)\b/i
/** What the band reads stays with the first slide. */
const isForBand = (line: string) => isStandaloneChordLine(line) || readTagLine(line) !== undefined

function cutLines(lines: string[], mode: LyricsCut['mode']): string[] {
  if (mode === 'smart_short' || mode === 'smart_medium') {
    // Chords and tags of the whole stanza go to its first slide, also those above a later line: "G
    // D" above "hay pan caliente" lands one slide before it.
    const forBand = lines.filter(isForBand)
    const words = lines.filter((line) => !forBand.includes(line))
    const [first = '', ...others] = smartGroupStanzaLinesIntoShortSlides(words, mode)
    return [[...forBand, first].filter(Boolean).join('\n'), ...others]
  }
  // Number("0") is 0, so the stanza stays whole; seven lines at "3" make ceil(7 / 3) = 3 slides,
  // of 3, 3 and 1 lines.
  const size = Number(mode) || lines.length
  return Array.from({ length: Math.ceil(lines.length / size) }, (_, index) =>
    lines.slice(index * size, (index + 1) * size).join('\n'),
  )
}

function cutStanza(stanza: string, mode: LyricsCut['mode']): string[] {
  const lines = stanza
    .split('\n')
    .map((line) => (isForBand(line) ? line.trimEnd() : line.trim()))
    .filter(Boolean)
  const [first = '', ...others] = lines
  if (!readHeader(first)) return cutLines(lines, mode)
  if (others.length === 0) return [first.toUpperCase()]
  // The name does not count as a line: at "3" the first slide is "[CORO]" and three more.
  const [start, ...rest] = cutLines(others, mode)
  return [`${first.toUpperCase()}\n${start}`, ...rest]
}

/** Lyrics from anywhere as text for the song editor, cut into slides. */
export function formatRawOnlineLyricsToEditorSlides(
  rawPlainLyrics: string,
  { mode, addsIntro, addsFinal }: LyricsCut,
): string {
  const text = markPastedSections(withoutTimes(rawPlainLyrics)).trim()
  if (!text) return ''
  const blocks = text.split(/\n(?:[ \t]*\n)+/).flatMap((stanza) => cutStanza(stanza, mode))
  if (addsIntro && !beginsEmpty.test(text)) blocks.unshift('[INTRO]')
  // Only a last slide of nothing but the name counts: behind "[FINAL]" with words an empty one
  // still comes.
  if (addsFinal && blocks.at(-1) !== '[FINAL]') blocks.push('[FINAL]')
  return blocks.join('\n\n')
}
