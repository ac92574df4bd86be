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

const wordsIn = (lines: readonly SongLine[]) => lines.find(({ is }) => is === 'words')?.text.trim()
const hasWords = (lines: readonly SongLine[]) => wordsIn(lines) !== undefined

function linesUpTo(ends: readonly SongLine['is'][], lines: readonly SongLine[], from: number): readonly SongLine[] {
  let to = from
  while (lines[to] && !ends.includes((lines[to] as SongLine).is)) to++
  return lines.slice(from, to)
}

const paragraphAt = (lines: readonly SongLine[], from: number) => linesUpTo(['blank', 'name'], lines, from)

/**
 * Takes out the empty line that chord pages have below each name, or below its chords. In other songs "Coro" alone
 * between two verses asks for it once more, unless the same words follow.
 */
function closeUp(lines: readonly SongLine[]): SongLine[] {
  const beginnings = new Map<string, string>()
  let areApart: boolean | undefined

  const isBelow = (section: string, own: readonly SongLine[], next: readonly SongLine[]): boolean => {
    const words = wordsIn(next)
    if (next.length === 0) return false
    if (played.test(section)) return !own.some(({ is }) => is === 'chords') && !(words && interludes.includes(section))
    const known = beginnings.get(section)
    return areApart || !known || known === words
  }

  const closed: SongLine[] = []
  for (let at = 0; at < lines.length; ) {
    const line = lines[at++] as SongLine
    closed.push(line)
    if (line.is !== 'name') continue
    let own = paragraphAt(lines, at)
    let isApart = false
    at += own.length
    while (!hasWords(own)) {
      let from = at
      while (lines[from]?.is === 'blank') from++
      const next = paragraphAt(lines, from)
      if (!isBelow(line.section, own, next)) break
      own = [...own, ...next]
      isApart = true
      at = from + next.length
    }
    closed.push(...own)
    const words = wordsIn(own)
    if (!words) continue
    areApart ??= isApart
    if (!beginnings.has(line.section)) beginnings.set(line.section, words)
  }
  return closed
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

/** Where verses have names, all up to the next name is sung by this one. */
function wordsBelow(lines: readonly SongLine[], at: number, areVersesNamed: boolean): readonly SongLine[] {
  const own = paragraphAt(lines, at + 1)
  const all = linesUpTo(['name'], lines, at + 1)
  const last = all.findLastIndex(({ is }) => is === 'words')
  return areVersesNamed && hasWords(own) && last < longestChorus ? all.slice(0, Math.max(last + 1, own.length)) : own
}

function arrange(given: readonly SongLine[], sung: Sung): SongLine[] {
  const lines = closeUp(given)
  const areVersesNamed = lines.some((line) => line.is === 'name' && /^V/.test(line.section))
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
    if (again.length === 0) remember(line, wordsBelow(lines, index, areVersesNamed), sung)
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
