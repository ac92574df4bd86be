import { chordLinesIn, isStandaloneChordLine } from './chord-line'
import { readHeader, readTagLine } from './editor-lines'
import { readBandNote, readSectionName, type SectionName } from './import/section-tag'

/** What a line of lyrics is, and its text as the song editor has it. */
export type SongLine =
  | ({ is: 'name'; text: string } & SectionName)
  /** A "note" tells the band something about the words above it. "stage" lines were written for the editor. */
  | { is: 'words' | 'chords' | 'note' | 'stage' | 'blank'; text: string }

/** "[Verso 1: Ana y Juan]" names who sings it, too. */
const singers = /^\[([^\]:]+):([^\]]*)\]$/
/** Hymnals number their verses: "2" or "2." on a line of its own. */
const numberLine = /^(\d{1,2}) ?[.):-]?$/

/** In brackets any words are a name: "[Primera parte]", "[Coro | 8b]". */
function readName(line: string): SectionName | undefined {
  const [, number] = numberLine.exec(line) ?? []
  if (number) return readSectionName(`Verso ${number}`)
  const [, name, rest] = singers.exec(line) ?? []
  if (name) return readSectionName(`${name} ${rest}`) ?? readSectionName(name)
  const known = readSectionName(line)
  const { section = '' } = (!known && !readBandNote(line) && readHeader(line)) || {}
  if (!section || /^vac[ií]o$/i.test(section)) return known
  const named = readSectionName(`[${section}]`)?.section ?? section.toUpperCase()
  return { section: named, tag: line.slice(1, -1).trim(), remark: '' }
}

/** "Coro: Santo" and "(Coro) Santo" are two lines in one. */
const namedWords = /^(?:\[([^[\]:]+)\]|(\([^()]+\)|\*+[^*]+\*+|[^:]+(?=:)))(?::(?!\d))?[*_\s]*(\S.*)$/

/** So are "Intro G D/F# Em" and "Final Am". Before chords "Solo" is a name, too. */
function partChords(line: string): [name: string, chords: string] | undefined {
  for (const { index } of line.matchAll(/(?<=\S)\s+(?!\d)/g)) {
    const chords = line.slice(index).trim()
    if (chords.length > 1 && isStandaloneChordLine(chords)) {
      const name = `[${line.slice(0, index).replace(/[[\]:]/g, '')}]`
      return readSectionName(name) && [name, chords]
    }
  }
  return undefined
}

/** So are "Santo [x2]" and "Santo (bis)". */
function partNote(line: string): string[] {
  const at = line.search(/[[(][^[\]()]*[\])]\s*$/)
  const isSung = at > 0 && readBandNote(line.slice(at)) && !readTagLine(line) && !isStandaloneChordLine(line)
  return isSung ? [line.slice(0, at).trimEnd(), line.slice(at)] : [line]
}

function partLine(rawLine: string): string[] {
  const line = rawLine.trim()
  if (!line) return [rawLine]
  if (readName(line)) return [line]
  const [, inBrackets, marked = inBrackets ?? '', words = ''] = namedWords.exec(line) ?? []
  // "*Solo* Tú" is sung: stars also stress a word.
  const name = marked.replaceAll('*', '')
  return partChords(line) ?? (readSectionName(name) ? [name, ...partNote(words)] : partNote(rawLine))
}

function readLine(text: string, isChords: (line: string) => boolean): SongLine {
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
export function readSongLines(lines: readonly string[], isChords?: (line: string) => boolean): SongLine[] {
  const parted = lines.flatMap(partLine)
  const isChordsHere = isChords ?? chordLinesIn(parted)
  return parted.map((line, index) => readLine(isPlayed(parted, index) ? `[${line.trim()}]` : line, isChordsHere))
}
