import { beginsWithCapital, type Chord, chordsIn } from './chord'

const longestLine = 90
const longestWithBlanks = 500

const isShort = (line: string) =>
  line.length <= longestWithBlanks && line.trim().replace(/\s+/g, ' ').length <= longestLine

/** How it is written: "Sol", "sol", "G" or "g". */
const writingOf = (chord: Chord) => `${chord.notation} ${beginsWithCapital(chord)}`

const countDifferent = (notes: readonly Chord[]) => new Set(notes.map(({ text }) => text.toLowerCase())).size

/** "La La La", "Fa la la la", "SI A MI": one name again and again, or notes written in several ways. */
const areSung = (notes: readonly Chord[]): boolean =>
  new Set(notes.map(writingOf)).size > 1 ||
  (notes.length > 1 && notes[0]?.notation === 'names' && countDifferent(notes) === 1)

/** Whether notes stand as no words do: two blanks apart. In capitals also indented, or three of them, or "A E". */
function areSetOut(line: string, notes: readonly Chord[]): boolean {
  if (/^\s*\S+(?:\s{2,}\S+)+\s*$/.test(line)) return true
  const areSeveral = countDifferent(notes) > 1 && (notes.length > 2 || notes[0]?.notation === 'letters')
  return notes.every(beginsWithCapital) && (areSeveral || /^(?:\t|\s{2})/.test(line))
}

/** "x2", "| / / / |" */
const isBeat = (line: string) => /^(?=.*[\d/|])(?:[\s|:/()-]|x ?\d+|\d+ ?x)+$/i.test(line)

/** Of notes that may be words as well, the song tells what they are. */
type Reading = 'chords' | 'notes' | 'words'

/** What a line is that holds nothing but chords. Beside one that can be no word, notes of its notation are none. */
function readLine(line: string): Reading {
  const [, marked] = /^\s*\.(?!\.)(.+)$/.exec(line) ?? []
  const chords = isShort(line) ? chordsIn(marked ?? line) : []
  if (chords.length === 0) return isShort(line) && isBeat(marked ?? line) ? 'chords' : 'words'
  const sure = new Set(chords.flatMap(({ isSure, notation }) => (isSure ? notation : [])))
  if (marked || chords.every(({ notation }) => sure.has(notation))) return 'chords'
  if (sure.size > 0 || areSung(chords)) return 'words'
  return areSetOut(line, chords) ? 'chords' : 'notes'
}

/** Whether a line holds the chords of the line below it, whatever song it stands in. */
export const isStandaloneChordLine = (line: string): boolean => readLine(line) === 'chords'

/** Whether a text can be chords where something else says so: "DO SOL" can, "La La La" is sung. */
export const mayBeChords = (text: string): boolean => chordsIn(text).length > 0 && readLine(text) !== 'words'

/** Tells the lines of a song that hold chords: also notes that may be words, where others are written like them. */
export function chordLinesIn(song: readonly string[]): (line: string) => boolean {
  const pairs = song.filter((line) => readLine(line) === 'notes' && chordsIn(line).length > 1)
  const together = [...new Set(pairs)].slice(0, 8).join(' ')
  const chords = [...song, together].filter(isStandaloneChordLine).flatMap(chordsIn)
  const known = new Set(chords.map(writingOf))
  return (line) => {
    const reading = readLine(line)
    return reading === 'notes' ? chordsIn(line).every((chord) => known.has(writingOf(chord))) : reading === 'chords'
  }
}
