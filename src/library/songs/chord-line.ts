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

/** A word alone on its line may be a word: "A", "E". These are chords. */
const isSurelyLettered = (token: string) =>
  /[\d#b/°ºøΔ]|maj|min|sus|add|dim|aug|m$/i.test(token) || /^[CDFGB]$/.test(token)

/** "La" and "Sim" are words, too. */
const mayBeWord = (token: string) => /^[a-z]+$/i.test(token) && !/b$|[a-z](?:maj|dim|aug|sus)/.test(token)

/** Whether this is a chord wherever it stands. */
export const isSurelyChord = (token: string): boolean =>
  lettered.test(token) ? isSurelyLettered(token) : named.test(token) && !mayBeWord(token)

/** Notes by their names are chords where several of them stand together. "La La La" and "Mi sol" are sung. */
function areNamedChords(line: string, tokens: readonly string[]): boolean {
  const notes = tokens.filter((token) => !separator.test(token))
  if (!notes.every((token) => named.test(token))) return false
  if (!notes.every(mayBeWord)) return true
  const isSpaced = /\S\s{2,}\S/.test(line)
  const isRepeated = notes.some((note, index) => note === notes[index + 1])
  return new Set(notes).size > 1 && (isSpaced || !(isRepeated || /^mi sol$/i.test(line)))
}

/** Whether a line holds the chords of the line below it. */
export function isStandaloneChordLine(rawLine: string): boolean {
  const line = rawLine.trim()
  if (line.startsWith('.')) {
    const tokens = line.slice(1).trim().split(/\s+/)
    return tokens.every((token) => isChord(token) || chordOrSign.test(token))
  }
  if (!line || line.length > longestLine) return false
  const tokens = line.split(/\s+/)
  if (tokens.some((token) => named.test(token))) return areNamedChords(line, tokens)
  if (tokens.length === 1 && !isSurelyLettered(line) && !/\s{2}/.test(rawLine)) return false
  return tokens.every((token) => lettered.test(token) || separator.test(token))
}
