import { chordLinesIn, isStandaloneChordLine, mayBeChords } from './chord-line'
import { readHeader, readTagLine } from './editor-lines'
import { longestName, readBandNote, readSectionName, type SectionName } from './import/section-tag'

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

/** "1. Castillo fuerte" */
const numberedWords = /^(\d{1,2} ?[.)]-?)\s+(\p{L}.*)$/u

type IsChords = (line: string) => boolean

/** With the mark by which the song editor knows chords that may be words. */
const asChords = (chords: string) => (isStandaloneChordLine(chords) ? chords : `.${chords}`)

/** So are "Intro G D/F# Em" and "Verso 1 (Em C)". Before sure chords "Solo" is a name, too. */
function partName(line: string): string[] | undefined {
  for (const { index } of line.slice(0, longestName).matchAll(/(?<=\S)\s+(?!\d|ve[cz]es|bis)/gi)) {
    const name = line.slice(0, index).replace(/[[\]:]/g, '')
    const chords = line.slice(index).trim()
    const isName = readSectionName(isStandaloneChordLine(chords) ? `[${name}]` : name)
    // "Coro B" is another chorus.
    if (isName && !/^\W*[A-G]\W*$/i.test(chords) && mayBeChords(chords)) return [`[${name}]`, asChords(chords)]
  }
  return undefined
}

/** Some songbooks write the chords of a line far behind its words. Where all words stand far apart these are some, too. */
function partFarChords(line: string, isChords: IsChords): string[] {
  const [, words = '', chords = ''] = /^(\s*\S+(?: {1,2}\S+)*)(?: {3,}| *\t\s*)(\S.*)$/.exec(line) ?? []
  const close = chords.replace(/\s+/g, ' ')
  return mayBeChords(close) && isChords(close) && !isChords(words) ? [asChords(chords), words] : [line]
}

/** Behind words "[x2]", "(bis)" and "x2" are for the band. */
function partNote(line: string): string[] {
  const at = line.search(/(?:[[({][^[\](){}]*[\])}]|(?<=\s)(?:x\d|\dx|bis))\s*$/i)
  const isSung = at > 0 && readBandNote(line.slice(at)) && !isStandaloneChordLine(line)
  return isSung ? [line.slice(0, at).trimEnd(), line.slice(at)] : [line]
}

function partLine(rawLine: string, isChords: IsChords): string[] {
  const line = rawLine.trim()
  if (!line || readTagLine(rawLine)) return [rawLine]
  const parted = partName(line)
  if (parted) return parted
  if (readName(line)) return [line]
  const partWords = (words: string) => partFarChords(words, isChords).flatMap(partNote)
  const [, number, numbered = ''] = numberedWords.exec(line) ?? []
  if (number) return [number, ...partWords(numbered)]
  const [, inBrackets, marked = inBrackets ?? '', words = ''] = namedWords.exec(line) ?? []
  // "*Solo* Tú" is sung: stars also stress a word.
  const name = marked.replaceAll('*', '')
  return readSectionName(name) ? [name, ...partWords(words)] : partWords(rawLine)
}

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
  const part = (isChords: IsChords) => lines.flatMap((line) => partLine(line, isChords))
  const isChordsHere = isChords ?? chordLinesIn(part(isStandaloneChordLine))
  const parted = part(isChordsHere)
  return parted.map((line, index) =>
    readLine(isPlayed(parted, index) ? `[${line.replace(/\W+/g, '')}]` : line, isChordsHere),
  )
}
