import { readSigns } from '#model/basics/signs'
import { readChordPro } from './chord-pro'
import { type SectionName, titleOf } from './import/section-tag'
import { isRemark } from './import/section-words'
import { closeGaps, hasWords, isVerse, linesUpTo, paragraphAt, played } from './section-gaps'
import { readSongLines, type SongLine } from './song-lines'

/** PowerPoint and Word end a line within a paragraph in ways of their own, and pages fill their empty lines. */
const linesOf = (text: string): string[] =>
  readChordPro(
    readSigns(text)
      .replace(/[\u200b\u2060\u00ad\ufeff]/g, '')
      .replaceAll('\u00a0', ' ')
      .replace(/×(?= ?\d)/g, 'x')
      .replace(/\r\n?|[\v\f\u2028\u2029]/g, '\n')
      .replace(/(?<=\n)[^\S\n]+(?=\n)/g, '')
      .split('\n'),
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

const longestChorus = 40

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
  const known = sung.get(fullName(name)) ?? sung.get(name.section) ?? sung.get(`${name.section} 1`)
  if (known || !name.remark || isRemark(name.remark)) return { title: titleOf(name), again: known ?? [] }
  const again: SongLine[] = [{ is: 'words', text: `(${name.remark})` }]
  remember(name, again, sung)
  return { title: name.tag, again }
}

/** What is sung by a name: its paragraph, or where verses have names all up to the next section. */
function wordsBelow(lines: readonly SongLine[], at: number, firstVerse: number): readonly SongLine[] {
  const own = paragraphAt(lines, at + 1)
  const all = linesUpTo(['name'], lines, at + 1)
  const [name, next] = [lines[at], lines[at + 1 + all.length]]
  const isOther = next?.is === 'name' && name?.is === 'name' && next.section !== name.section
  const areVersesNamed = firstVerse >= 0 && firstVerse <= at + 1 + all.length
  if (!hasWords(own) || !isOther || !areVersesNamed || all.length > longestChorus) return own
  return all.slice(0, all.findLastIndex(({ is }) => is === 'words' || is === 'note') + 1)
}

function arrange(given: readonly SongLine[], sung: Sung): SongLine[] {
  const lines = closeGaps(given)
  const firstVerse = lines.findIndex(isVerse)
  const arranged: SongLine[] = []
  for (const [index, line] of lines.entries()) {
    if (line.is !== 'name') {
      arranged.push(line)
      continue
    }
    const own = paragraphAt(lines, index + 1)
    const isSilent = own.every(({ is }) => is === 'note' || (is === 'chords' && !played.test(line.section)))
    // With an empty slide of this name the desk ends a song.
    const isEnd = line.text === '[FINAL]' && index === lines.length - 1
    const { title, again } = isSilent && !isEnd ? callAgain(line, sung) : { title: titleOf(line), again: [] }
    if (again.length === 0) remember(line, wordsBelow(lines, index, firstVerse), sung)
    endParagraph(arranged)
    if (arranged.at(-1)?.text.trim()) arranged.push({ is: 'blank', text: '' })
    arranged.push({ ...line, text: `[${title}]` }, ...again)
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
