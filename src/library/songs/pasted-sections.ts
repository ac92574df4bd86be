import { readSigns } from '#model/basics/signs'
import { readChordPro } from './chord-pro'
import { type SectionName, titleOf } from './import/section-tag'
import { isRemark } from './import/section-words'
import { readSongLines, type SongLine } from './song-lines'

/** PowerPoint and Word end a line within a paragraph in ways of their own, and pages fill their empty lines. */
const linesOf = (text: string): string[] =>
  readChordPro(
    readSigns(text)
      .replaceAll('\u00a0', ' ')
      .split(/\r\n?|[\n\v\f\u2028\u2029]/)
      .map((line, index, { length }) => (line.trim() || index === 0 || index === length - 1 ? line : '')),
  )

/** Without the empty lines at its end, but for one at its beginning: a line pasted behind a word stays apart from it. */
function endParagraph(lines: SongLine[]): void {
  const last = lines.findLastIndex(({ is }) => is !== 'blank')
  lines.length = Math.min(lines.length, last + 1 || 1)
}

/** What is told at the end of a paragraph stands in its slide. */
function joinNotes(lines: readonly SongLine[]): SongLine[] {
  const joined: SongLine[] = []
  for (const [index, line] of lines.entries()) {
    const next = lines[index + 1]?.is ?? 'blank'
    if (line.is === 'note' && (next === 'blank' || next === 'name')) endParagraph(joined)
    joined.push(line)
  }
  return joined
}

/** The next words behind an empty line are not theirs. */
const interludes = ['INTRO', 'INSTRUMENTAL']
/** Chords alone ask the hall for no words there. */
const played = /^(?:INTRO|INSTRUMENTAL|SOLO|FINAL)/
const longestChorus = 40

const hasWords = (lines: readonly SongLine[]) => lines.some(({ is }) => is === 'words')

/** What stands below a name, up to an empty line or another name, and whether an empty line parts the two. */
interface Part {
  own: SongLine[]
  isApart: boolean
}

function readPart(lines: readonly SongLine[], section: string, at: number): Part {
  let from = at + 1
  while (lines[from]?.is === 'blank') from++
  let to = from
  while (lines[to] && lines[to]?.is !== 'blank' && lines[to]?.is !== 'name') to++
  const own = lines.slice(from, to)
  const isApart = from > at + 1
  const isEmpty = isApart && interludes.includes(section) && hasWords(own)
  return { own: isEmpty ? [] : own, isApart }
}

/** What was sung by the name of each section, and by that name with what stands beside it: "Coro (Parte 2)". */
type Sung = Map<string, readonly SongLine[]>

const fullName = ({ section, remark }: SectionName) => (remark ? `${section} (${remark.toLowerCase()})` : section)
const isLaterPart = ({ remark }: SectionName) => /\bpart/i.test(remark) && !/\b(?:1|I\b|prim)/i.test(remark)

/** The parts of a section come again together where its name stands alone. What is only played replaces nothing sung. */
function remember(name: SectionName, words: readonly SongLine[], sung: Sung): void {
  if (words.length === 0 || words.length > longestChorus) return
  const known = sung.get(name.section)
  if (known && !hasWords(words)) return
  const title = `[${titleOf(name)}]`
  sung.set(fullName(name), words)
  if (!known || !isLaterPart(name)) sung.set(name.section, words)
  else if (known.length < longestChorus && !known.some(({ text }) => text === title))
    sung.set(name.section, [...known, { is: 'blank', text: '' }, { is: 'stage', text: title }, ...words])
}

/** A name with the words that it brings: those of the last time, or what is sung in brackets beside it. */
function callAgain(name: SectionName, sung: Sung): { title: string; again: readonly SongLine[] } {
  const known = sung.get(fullName(name)) ?? sung.get(name.section)
  if (known || !name.remark || isRemark(name.remark)) return { title: titleOf(name), again: known ?? [] }
  const again: SongLine[] = [{ is: 'words', text: `(${name.remark})` }]
  remember(name, again, sung)
  return { title: name.tag, again }
}

function arrange(lines: readonly SongLine[], sung: Sung): SongLine[] {
  const parts = lines.map((line, index) => (line.is === 'name' ? readPart(lines, line.section, index) : undefined))
  /** Chord pages have an empty line below each name. Elsewhere "Coro" alone between two verses asks for it once more. */
  const areApart = parts.find((part) => part?.own.length)?.isApart

  const arranged: SongLine[] = []
  let isNamed = false
  for (const [index, line] of lines.entries()) {
    const { own = [], isApart } = parts[index] ?? {}
    if (line.is === 'name') {
      const isBelow = !isApart || areApart
      const isSilent = own.every(({ is }) => is === 'note' || (is === 'chords' && !played.test(line.section)))
      // With an empty slide of this name the desk ends a song.
      const isEnd = line.text === '[FINAL]' && index === lines.length - 1
      const isAlone = (!isBelow || isSilent) && !isEnd
      const { title, again } = isAlone ? callAgain(line, sung) : { title: titleOf(line), again: [] }
      if (again.length === 0) remember(line, own, sung)
      endParagraph(arranged)
      if (arranged.at(-1)?.text.trim()) arranged.push({ is: 'blank', text: '' })
      arranged.push({ ...line, text: `[${title}]` }, ...again)
      isNamed = own.length > 0 && (isBelow || again.length === 0)
    } else {
      // No blank line parts a name from its words.
      if (line.is !== 'blank' || !isNamed) arranged.push(line)
      isNamed &&= line.is === 'blank'
    }
  }
  return arranged
}

/** What other slides tell of their song. */
export interface SongSoFar {
  isChords: (line: string) => boolean
  sung: Sung
}

/** What is told before the song stands in its first slide, which would be an empty one else. */
function arrangeSong(lines: readonly SongLine[], sung: Sung): SongLine[] {
  const start = lines.findIndex(({ is }) => is !== 'note' && is !== 'blank')
  const notes = lines.slice(0, Math.max(start, 0)).filter(({ is }) => is === 'note')
  if (notes.length === 0) return arrange(joinNotes(lines), sung)
  const song = arrange(joinNotes(lines.slice(start)), sung)
  const first = song.findIndex(({ is }) => is !== 'name' && is !== 'blank')
  return song.toSpliced(first < 0 ? song.length : first, 0, ...notes)
}

/**
 * Lyrics from anywhere as text for the song editor. Pages, chats and files write the names of sections, chords and cues
 * in ways of their own, which the hall would read as lyrics.
 */
export function markPastedSections(text: string, { isChords, sung }: Partial<SongSoFar> = {}): string {
  return arrangeSong(readSongLines(linesOf(text), isChords), sung ?? new Map())
    .map(({ text }) => text)
    .join('\n')
}
