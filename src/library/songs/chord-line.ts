/** After each sign follow notes, digits and signs; a "+" among them needs no sign of its own. */
const extensions = /[+/(-][A-G\d#b+m]+(?:\)?[/(-][A-G\d#b+m]+|\)\+[A-G\d#b+m]+)*\)?/.source
const chord = new RegExp(`^[A-G][#b]?(?:maj|min|m|dim|aug|sus|add)?\\d*(?:${extensions})?$`)
const chordOrSign = /^(?:[|/xX2-9()-]+)$/
const separator = /^(?:[|/-]|x\d+|\(\d+x\))$/i
const longestLine = 90

/** A word alone on its line may be a word: "A", "E". These are chords. */
const isSurelyChord = (token: string) => /[\d#b/]|maj|min|sus|add|dim|m$/i.test(token) || /^[CDFGB]$/.test(token)

/** Whether a line holds the chords of the line below it. */
export function isStandaloneChordLine(rawLine: string): boolean {
  const line = rawLine.trim()
  if (!line || line.length > longestLine) return false
  if (line.startsWith('.')) {
    const tokens = line.slice(1).trim().split(/\s+/)
    return tokens.every((token) => chord.test(token) || chordOrSign.test(token))
  }
  const tokens = line.split(/\s+/)
  if (tokens.length === 1 && !isSurelyChord(line) && !/\s{2}/.test(rawLine)) return false
  return tokens.every((token) => chord.test(token) || separator.test(token))
}
