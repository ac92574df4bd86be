import { type Chord, chordsIn, isCapital } from './chord'

const longestLine = 90
const longestWithBlanks = 500

const isShort = (line: string) =>
  line.length <= longestWithBlanks && line.trim().replace(/\s+/g, ' ').length <= longestLine

/** How it is written: "Sol", "sol", "G" or "g". */
const writingOf = (chord: Chord) => `${chord.notation} ${isCapital(chord)}`

/** "La La La", "Fa la la la", "SI A MI": one note again and again, or notes written in several ways. */
function areSung(notes: readonly Chord[]): boolean {
  const isSame = new Set(notes.map(({ text }) => text.toLowerCase())).size === 1
  return notes.length > 1 && notes.every(({ isSure }) => !isSure) && (isSame || new Set(notes.map(writingOf)).size > 1)
}

/** Whether a text holds nothing but notes that can be chords, where something else says that they are. */
export function mayBeChords(text: string): boolean {
  const chords = chordsIn(text)
  return chords.length > 0 && !areSung(chords)
}

/** Whether notes stand as no words do: two blanks apart or indented, in capitals also three of them, or "A E". */
function areSetOut(line: string, notes: readonly Chord[]): boolean {
  if (/^\s*\S+(?:\s{2,}\S+)+\s*$/.test(line)) return true
  const areMany = notes.length > 2 || /^[A-G] [A-G]/.test(line.trim())
  return notes.every(isCapital) && (areMany || /^(?:\t|\s{2})/.test(line))
}

/** "x2", "| / / / |" */
const isBeat = (line: string) => /^(?=.*[\d/|])(?:[\s|:/()-]|x ?\d+|\d+ ?x)+$/i.test(line)

/**
 * Whether a line holds the chords of the line below it, whatever song it stands in. Notes that may be words are some
 * where they are set out, or beside a chord of their notation that can be no word.
 */
export function isStandaloneChordLine(line: string): boolean {
  if (!isShort(line)) return false
  const [, marked] = /^\s*\.(?!\.)(.+)$/.exec(line) ?? []
  const chords = chordsIn(marked ?? line)
  if (chords.length === 0) return isBeat(marked ?? line)
  if (marked) return true
  const sure = new Set(chords.flatMap(({ isSure, notation }) => (isSure ? notation : [])))
  return !areSung(chords) && (areSetOut(line, chords) || chords.every(({ notation }) => sure.has(notation)))
}

/** Tells the lines of a song that hold chords: also notes that may be words, where others are written like them. */
export function chordLinesIn(song: readonly string[]): (line: string) => boolean {
  const known = new Set(song.filter(isStandaloneChordLine).flatMap((line) => chordsIn(line).map(writingOf)))
  const isKnown = (chord: Chord) => known.has(writingOf(chord))
  return (line) => isStandaloneChordLine(line) || (isShort(line) && mayBeChords(line) && chordsIn(line).every(isKnown))
}
