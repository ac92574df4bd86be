const accidental = '(?:[#b♯♭](?!\\d))?'

/** Each part begins with a sign of its own, so that no line takes long to read. */
const chordOn = (note: string) =>
  new RegExp(
    `^(?:${note})${accidental}m?(?:maj|min|dim|aug|sus|add|omit|M|[#b♯♭]?\\d|[/(+-](?:${note})${accidental}m?|[+°ºøΔ()/-])*$`,
  )
const lettered = chordOn('[A-G]')
const named = chordOn('Do|Re|Mi|Fa|Sol|La|Si|DO|RE|MI|FA|SOL|LA|SI')
const chordOrSign = /^(?:[|/xX2-9()-]+)$/
const separator = /^(?::?\|+:?|[/-]|\(?(?:x\d+|\d+x)\)?|N\.?C\.?)$/i
const longestLine = 90

export const isChord = (token: string): boolean => lettered.test(token) || named.test(token)

/** "(G) (D)" are chords, too. */
const withoutBrackets = (token: string) => token.replace(/^\(|\)$/g, '')

/** A word alone on its line may be a word: "A", "E". These are chords. */
const isSurelyLettered = (token: string) =>
  /[\d#b/°ºøΔ]|maj|min|sus|add|dim|aug|m$/i.test(token) || /^[CDFGB]$/.test(token)

/** "La" and "Sim" are words, too. */
const mayBeWord = (token: string) => /^[a-z]+$/i.test(token) && !/b$|[a-z](?:maj|dim|aug|sus)/.test(token)

/** Whether this is a chord wherever it stands. */
export const isSurelyChord = (token: string): boolean =>
  lettered.test(token) ? isSurelyLettered(token) : named.test(token) && !mayBeWord(token)

type Notation = typeof lettered

/**
 * Whether a line is made of chords, and how these are written. Notes may be words as well: "A", "Sol" and "Mi sol" are
 * left open, "La La La" is sung.
 */
function readChords(line: string): { notation?: Notation; isOpen: boolean } | undefined {
  if (!line || line.length > longestLine) return undefined
  const tokens = line.split(/\s+/).map(withoutBrackets)
  const notes = tokens.filter((token) => !separator.test(token))
  if (notes.length === 0) return tokens.length > 1 || /[\d/]/.test(line) ? { isOpen: false } : undefined
  const notation = [lettered, named].find((each) => notes.every((token) => each.test(token)))
  if (!notation) return undefined
  if (notation === lettered) return { notation, isOpen: tokens.length === 1 && !isSurelyLettered(notes[0] as string) }
  if (!notes.every(mayBeWord)) return { notation, isOpen: false }
  const isRepeated = notes.some((note, index) => note === notes[index + 1])
  const isSpaced = new Set(notes).size > 1 && /\S\s{2,}\S/.test(line)
  if (isRepeated && !isSpaced) return undefined
  return { notation, isOpen: notes.length === 1 || (!isSpaced && /^mi sol$/i.test(line)) }
}

const isIndented = (line: string) => /^(?:\t|\s{2})/.test(line)

/** Whether a line holds the chords of the line below it, whatever song it stands in. */
export function isStandaloneChordLine(rawLine: string): boolean {
  const line = rawLine.trim()
  if (line.startsWith('.')) {
    const tokens = line.slice(1).trim().split(/\s+/)
    return tokens.every((token) => isChord(token) || chordOrSign.test(token))
  }
  const chords = readChords(line)
  return chords !== undefined && (!chords.isOpen || isIndented(rawLine))
}

/** Above words "Re" is a chord, as no language has it for a word. "SOL" in capitals may be one. */
const isNoWord = (note: string) => /^(?:re|fa)$/i.test(note)
const isInCapitals = (note: string, below: string) => /^[A-Z]{2,}$/.test(note) && /\p{Ll}/u.test(below)

/** How the chords of a song are written. Two different notes in capitals tell it, too. */
function notationsIn(song: readonly string[]): Set<Notation> {
  const lines = song.map((line) => line.trim().replace(/^\.\s*/, ''))
  const read = lines.map(readChords)
  const found = new Set<Notation>()
  const inCapitals = new Set<string>()
  for (const [index, line] of lines.entries()) {
    const { notation, isOpen } = read[index] ?? {}
    const below = read[index + 1] ? '' : (lines[index + 1] ?? '')
    if (!notation) continue
    if (!isOpen || isStandaloneChordLine(song[index] as string) || (below && isNoWord(line))) found.add(notation)
    else if (isInCapitals(line, below)) inCapitals.add(line)
  }
  return inCapitals.size > 1 ? found.add(named) : found
}

/** Tells the lines of a song that hold chords. A note alone in its line is one where the song has others. */
export function chordLinesIn(song: readonly string[]): (line: string) => boolean {
  const notations = notationsIn(song)
  return (line) => {
    const notation = readChords(line.trim())?.notation
    return isStandaloneChordLine(line) || (notation !== undefined && notations.has(notation))
  }
}
