import { readSigns } from '#model/basics/signs'
import { readChordPro } from './chord-pro'
import { titleOf } from './import/section-tag'
import { paragraphAt, partReader } from './section-gaps'
import { readSongLines, type SongLine } from './song-lines'
import { callAgain, nothingSung, remember, rememberStanza, type SungSoFar, wordsBeside } from './sung'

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

function arrange(lines: readonly SongLine[], sung: SungSoFar): SongLine[] {
  const arranged: SongLine[] = []
  const readPart = partReader(lines, sung)
  for (let at = 0; at < lines.length; at++) {
    const line = lines[at] as SongLine
    if (line.is !== 'name') {
      if (at === 0 || lines[at - 1]?.is === 'blank') rememberStanza(paragraphAt(lines, at), sung)
      arranged.push(line)
      continue
    }
    const { below, end, section, goesOn } = readPart(line, at)
    const beside = wordsBeside(line, below, sung)
    const given = [...beside, ...below]
    // With an empty slide of this name the desk ends a song.
    const isEnd = line.text === '[FINAL]' && at === lines.length - 1
    const again = isEnd ? undefined : callAgain(line, given, goesOn, sung)
    if (!again) remember(line, [...beside, ...section], sung)
    endParagraph(arranged)
    if (arranged.at(-1)?.text.trim()) arranged.push({ is: 'blank', text: '' })
    arranged.push({ ...line, text: `[${beside.length > 0 ? line.tag : titleOf(line)}]` })
    for (const each of again ?? given) arranged.push(each)
    at = end - 1
  }
  return arranged
}

/** What other slides tell of their song. */
export interface SongSoFar {
  isChords: (line: string) => boolean
  sung: SungSoFar
}

/** What is told before the song stands in its first slide, which would be an empty one else. */
function arrangeSong(lines: readonly SongLine[], sung: SungSoFar): SongLine[] {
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
  return arrangeSong(readSongLines(linesOf(text), isChords), sung ?? nothingSung())
    .map(({ text }) => text)
    .join('\n')
}
