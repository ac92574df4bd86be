import { beginsWithCapital, type Chord, chordsIn } from './chord'

const longestLine = 90
const longestWithBlanks = 500

const isShort = (line: string) =>
  line.length <= longestWithBlanks && line.trim().replace(/\s+/g, ' ').length <= longestLine

/** How it is written: "Sol", "sol", "G" or "g". */
const writingOf = (chord: Chord) => `${chord.notation} ${beginsWithCapital(chord)}`

/** Of notes that may be words as well, the song tells what they are. */
type Reading = 'chords' | 'notes' | 'words'

/** Notes are chords where they stand as no words do: different ones two blanks apart, in capitals also three, or "A E". */
function readNotes(line: string, notes: readonly Chord[]): Reading {
  const areApart = /^\s*\S+(?:\s{2,}\S+)+\s*$/.test(line)
  const areLetters = notes[0]?.notation === 'letters'
  const count = new Set(notes.map(({ text }) => text.toLowerCase())).size
  // "Fa la la la", "SI A MI"
  if (new Set(notes.map(writingOf)).size > 1) return 'words'
  // "La La La"
  if (count === 1 && notes.length > 1 && !areLetters) return areApart ? 'notes' : 'words'
  const areSeveral = count > 1 && (areLetters || notes.length > 2)
  const isIndented = /^(?:\t|\s{2})/.test(line)
  return areApart || (notes.every(beginsWithCapital) && (areSeveral || isIndented)) ? 'chords' : 'notes'
}

/** "x2", "| / / / |", "N.C." */
const isBeat = (line: string) => /^(?=.*[\d/|.])(?:[\s|:/()-]|N\.C\.?|x ?\d+|\d+ ?x)+$/i.test(line)

/** What a line is that holds nothing but chords. Beside one that can be no word, notes of its notation are none. */
function readLine(line: string): Reading {
  const [, marked] = /^\s*\.(?!\.)(.+)$/.exec(line) ?? []
  const chords = isShort(line) ? chordsIn(marked ?? line) : []
  if (chords.length === 0) return isShort(line) && isBeat(marked ?? line) ? 'chords' : 'words'
  const sure = new Set(chords.flatMap(({ isSure, notation }) => (isSure ? notation : [])))
  if (marked || chords.every(({ notation }) => sure.has(notation))) return 'chords'
  return sure.size > 0 ? 'words' : readNotes(line, chords)
}

/** Whether a line holds the chords of the line below it, whatever song it stands in. */
export const isStandaloneChordLine = (line: string): boolean => readLine(line) === 'chords'

/** Whether a text can be chords where something else says so: "DO SOL" can, "La La La" is sung. */
export const mayBeChords = (text: string): boolean => chordsIn(text).length > 0 && readLine(text) !== 'words'

/** Tells the lines of a song that hold chords: also notes that may be words, where others are written like them. */
export function chordLinesIn(song: readonly string[]): (line: string) => boolean {
  const known = new Set(song.filter(isStandaloneChordLine).flatMap(chordsIn).map(writingOf))
  return (line) => {
    const reading = readLine(line)
    return reading === 'notes' ? chordsIn(line).every((chord) => known.has(writingOf(chord))) : reading === 'chords'
  }
}
