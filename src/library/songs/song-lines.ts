import { chordLinesIn, isStandaloneChordLine } from './chord-line'
import { readTagLine } from './editor-lines'
import { readBandNote, readSectionName, type SectionName } from './import/section-tag'
import { readName } from './line-name'
import { nameVerses } from './numbered-verses'
import { type IsChords, partLines } from './part-lines'

/** What a line of lyrics is, and its text as the song editor has it. */
export type SongLine =
  | ({ is: 'name'; text: string } & SectionName)
  /** A "note" tells the band something about the words above it. "stage" lines were written for the editor. */
  | { is: 'words' | 'chords' | 'note' | 'stage' | 'blank'; text: string }

function readLine(text: string, isChords: IsChords): SongLine {
  if (!text.trim()) return { is: 'blank', text }
  const name = readName(text.trim())
  if (name) return { is: 'name', text, ...name }
  if (readTagLine(text)) return { is: 'stage', text }
  const note = readBandNote(text)
  if (note) return { is: 'note', text: `//#CUE ${note}` }
  if (isStandaloneChordLine(text)) return { is: 'chords', text }
  return isChords(text) ? { is: 'chords', text: `.${text}` } : { is: 'words', text }
}

/** "Solo" above chords that nobody sings to. In capitals above small letters it is a name also where words follow. */
function isPlayed(lines: readonly string[], at: number): boolean {
  const line = lines[at] ?? ''
  if (!/^\W*[a-z]+\W*$/i.test(line) || !readSectionName(`[${line}]`)) return false
  let next = at + 1
  while (isStandaloneChordLine(lines[next] ?? '')) next++
  if (next === at + 1) return false
  const isInCapitals = !/[a-z]/.test(line) && /\p{Ll}/u.test([lines[at - 1], lines[next]].join(''))
  return isInCapitals || (!lines[at - 1]?.trim() && !lines[next]?.trim())
}

/** Says of each line what it is. For one slide, the whole song tells what is a chord. */
export function readSongLines(lines: readonly string[], isChords?: IsChords): SongLine[] {
  const roughly = partLines(lines, isStandaloneChordLine)
  const hasNames = roughly.some((line) => readSectionName(line.trim()))
  const isChordsHere = isChords ?? chordLinesIn(roughly)
  const parted = partLines(hasNames ? nameVerses(lines) : lines, isChordsHere)
  return parted.map((line, index) =>
    readLine(isPlayed(parted, index) ? `[${line.replace(/\W+/g, '')}]` : line, isChordsHere),
  )
}
