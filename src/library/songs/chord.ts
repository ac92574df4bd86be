const accidental = '[#b♯♭](?!\\d)'
/** Each part begins with a sign of its own, so that no line takes long to read. */
const chordOn = (note: string) =>
  new RegExp(
    `(?:${note})(?:${accidental})?` +
      '(?:maj|ma(?=\\d)|min|dim|aug|sus|add|omit|m|[#b♯♭]?\\d|[#♯]|-(?=\\d|sus|add)|[+°ºøΔ()*]' +
      `|[/(+](?:${note})(?:${accidental})?m?)*` +
      // "F#mG": behind a sign the next chord may follow at once.
      '(?:(?![\\p{L}\\d])|(?<=[#\\d*]m?)(?=[A-G]))',
    'iuy',
  )

const notations = { names: chordOn('do|re|mi|fa|sol|la|si'), letters: chordOn('[a-g]') }
export type Notation = keyof typeof notations

/** Chords that are words, too. */
const words = { names: /^(?:do|re|mi|fa|sol|la|si|dom|rem|mim|lam|sim|[fl]ab)$/i, letters: /^(?:[AE]|[a-g]b?|[ae]m)$/ }

const separator = /[\s|:/()–—-]+|(?:x ?\d+|\d+ ?x|N\.?C\.?)(?![\p{L}\d])/iuy
/** Also found in lyrics. */
const looseSeparator = /[.,;~*_<>=[\]{}]+|(?:add|sus)\d+|[x\d]+(?!\p{L})/iuy

export interface Chord {
  notation: Notation
  text: string
}

function matchAt(pattern: RegExp, text: string, at: number): string {
  pattern.lastIndex = at
  return pattern.exec(text)?.[0] ?? ''
}

function chordAt(line: string, at: number): Chord | undefined {
  const found = (['names', 'letters'] as const).map((notation) => ({
    notation,
    text: matchAt(notations[notation], line, at),
  }))
  return found.find(({ text }) => text)
}

/** The chords of a line that holds nothing else. */
export function chordsOf(line: string): { chords: Chord[]; isLoose: boolean } | undefined {
  const chords: Chord[] = []
  let isLoose = false
  for (let at = 0; at < line.length; ) {
    const chord = chordAt(line, at)
    const strict = chord?.text || matchAt(separator, line, at)
    const found = strict || matchAt(looseSeparator, line, at)
    if (!found) return undefined
    if (chord) chords.push(chord)
    isLoose ||= !strict
    at += found.length
  }
  return { chords, isLoose }
}

export const isCapital = ({ text }: Chord) => /^[A-Z]/.test(text)
/** Whether it can be no word. */
export const isClear = ({ notation, text }: Chord) => !words[notation].test(text.replace(/[()*]/g, ''))

function chordIn(token: string): Chord | undefined {
  const chord = chordAt(token, 0)
  return chord?.text === token && isCapital(chord) ? chord : undefined
}

export const isChord = (token: string): boolean => chordIn(token) !== undefined

/** Whether this is a chord wherever it stands. */
export function isSurelyChord(token: string): boolean {
  const chord = chordIn(token)
  return chord !== undefined && isClear(chord)
}
