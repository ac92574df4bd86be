import { type Chord, chordsOf, isCapital, isClear, type Notation } from './chord'

const longestLine = 90

/** "re" and "fa" are words in no language, nor are letters that nobody can speak. */
const isNoWord = ({ text }: Chord) => /^(?:rem?|fam?|[b-df-g]b?)$/i.test(text)

interface Reading {
  notations: Notation[]
  /** "wherever" it stands; "indented" or beside other chords of the song; only "beside" these. */
  holds: 'wherever' | 'indented' | 'beside'
}

/** Notes that may be words as well: "A", "Mi-La" and "Mi Sol" are left open, "La La La" and "mi sol" are sung. */
function readNotes(line: string, chords: readonly Chord[]): Reading['holds'] | undefined {
  const notes = chords.map(({ text }) => text.toLowerCase().replace(/[()*]/g, ''))
  const count = new Set(notes).size
  const isSpaced = count > 1 && /\S\s{2,}\S/.test(line)
  const isRepeated = notes.some((note, index) => note === notes[index + 1])
  if (!chords.every(isCapital)) {
    if (isRepeated || !chords.some(isNoWord)) return undefined
    return isSpaced ? 'wherever' : count > 2 ? 'beside' : undefined
  }
  if (isSpaced) return 'wherever'
  if (isRepeated && chords[0]?.notation === 'names') return undefined
  return /^(?:mi|do) sol$/.test(notes.join(' ')) || !/\s/.test(line) ? 'indented' : 'wherever'
}

function readChords(line: string): Reading | undefined {
  const { chords = [], isLoose = true } = (line.length <= longestLine && chordsOf(line)) || {}
  const clear = chords.filter(isClear)
  const notations = [...new Set((clear.length > 0 ? clear : chords).map(({ notation }) => notation))]
  if (chords.length === 0)
    return !isLoose && (/\s/.test(line) || /[\d/]/.test(line)) ? { notations, holds: 'wherever' } : undefined
  if (clear.length === 0) {
    const holds = isLoose || notations.length > 1 ? undefined : readNotes(line, chords)
    return holds && { notations, holds }
  }
  /** "A.D.", "Am." */
  const isLone = isLoose && !/[#\d\s]/.test(line)
  const isMixed = chords.some(({ notation }) => !notations.includes(notation))
  return isLone || isMixed ? undefined : { notations, holds: 'wherever' }
}

const isIndented = (line: string) => /^(?:\t|\s{2})/.test(line)

/** Whether a line holds the chords of the line below it, whatever song it stands in. */
export function isStandaloneChordLine(rawLine: string): boolean {
  const line = rawLine.trim()
  if (line.startsWith('.')) {
    const { chords = [], isLoose = true } = chordsOf(line.slice(1).trim()) ?? {}
    return isLoose ? chords.some(isClear) : line.length > 1
  }
  const holds = readChords(line)?.holds
  return holds === 'wherever' || (holds === 'indented' && isIndented(rawLine))
}

/** "SOL" in capitals may be a word. */
const isInCapitals = (note: string, below: string) => /^[A-Z]{2,}$/.test(note) && /\p{Ll}/u.test(below)

/** How the chords of a song are written. Two different notes in capitals tell it, too. */
function notationsIn(song: readonly string[]): Set<Notation> {
  const lines = song.map((line) => line.trim().replace(/^\.\s*/, ''))
  const read = lines.map(readChords)
  const found = new Set<Notation>()
  const inCapitals = new Set<string>()
  for (const [index, line] of lines.entries()) {
    const { notations = [], holds } = read[index] ?? {}
    const below = read[index + 1] ? '' : (lines[index + 1] ?? '')
    const isNote = holds === 'indented' && below && /^(?:re|fa)$/i.test(line)
    if (holds === 'wherever' || isNote || (holds && isStandaloneChordLine(song[index] as string)))
      for (const notation of notations) found.add(notation)
    else if (holds === 'indented' && isInCapitals(line, below)) inCapitals.add(line)
  }
  return inCapitals.size > 1 ? found.add('names') : found
}

/** Tells the lines of a song that hold chords. A note alone in its line is one where the song has others. */
export function chordLinesIn(song: readonly string[]): (line: string) => boolean {
  const known = notationsIn(song)
  return (line) =>
    isStandaloneChordLine(line) || Boolean(readChords(line.trim())?.notations.some((notation) => known.has(notation)))
}
