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

/** Chords that are sung as well: "Mi", "la", "fa la la", and "em" and "sim" in Portuguese. */
const words = { names: /^(?:do|mi|fa|sol|la|si|dom|mim|sim)$/i, letters: /^(?:[AE]|[a-g]b?|[ae]m)$/ }

/** What stands between chords: "| G | D | x2", "G – D, Em.", "N.C.", "Cadd9 sus4", "(2 veces)". */
const separator =
  /[\s|:/()–—\-,;~*_<>=[\]{}]+|\.+(?!\p{L})|(?<!\p{L})\.+|N\.?C\.?(?![\p{L}\d])|(?:add|sus)\d+|(?:[x\d]+|ve[cz]es|bis)(?!\p{L})/iuy

export interface Chord {
  notation: Notation
  /** Whether it can be no word. */
  isSure: boolean
  text: string
}

export const beginsWithCapital = ({ text }: Chord) => /^[A-Z]/.test(text)

function matchAt(pattern: RegExp, text: string, at: number): string {
  pattern.lastIndex = at
  return pattern.exec(text)?.[0] ?? ''
}

function chordAt(line: string, at: number): Chord | undefined {
  for (const notation of ['names', 'letters'] as const) {
    const text = matchAt(notations[notation], line, at)
    if (text) return { notation, text, isSure: !words[notation].test(text.replace(/[()*]/g, '')) }
  }
  return undefined
}

/** The chords of a text that holds nothing else; none where there is another word, or no chord. */
export function chordsIn(text: string): Chord[] {
  const chords: Chord[] = []
  for (let at = 0; at < text.length; ) {
    const chord = chordAt(text, at)
    const found = chord?.text || matchAt(separator, text, at)
    if (!found) return []
    if (chord) chords.push(chord)
    at += found.length
  }
  return chords
}
