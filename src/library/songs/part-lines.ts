import { isStandaloneChordLine, mayBeChords } from './chord-line'
import { readTagLine } from './editor-lines'
import { isCutShort } from './first-words'
import { longestName, readBandNote, readSectionName } from './import/section-tag'
import { isRemark } from './import/section-words'
import { readName } from './line-name'

/** "Coro: Santo" and "(Coro) Santo" are two lines in one. */
const namedWords = /^(?:\[([^[\]:]+)\]|(\([^()]+\)|\*+[^*]+\*+|[^:]+(?=:)))(?::(?!\d))?[*_\s]*(\S.*)$/

export type IsChords = (line: string) => boolean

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

/** "Coro Gloria, gloria..." and "Coro - Gloria, gloria..." ask for a section by its first words. */
function partFirstWords(line: string): string[] {
  if (!isCutShort(line) || readName(line.trim())) return [line]
  for (const { index } of line.slice(0, longestName).matchAll(/(?<=\S)\s+(?=[^\p{L}\d\s]+\s*\p{Lu}|\p{Lu}\p{Ll})/gu)) {
    const name = line.slice(0, index)
    if (readSectionName(name)) return [name, line.slice(index).replace(/^[\s\-–—/]+/, '')]
  }
  return [line]
}

/** Some songbooks write the chords of a line far behind its words. In a widely set text the last words may look so. */
function partFarChords(line: string, isChords: IsChords): string[] {
  if (isChords(line)) return [line]
  const [, words = '', chords = ''] = /^(\s*\S+(?: {1,2}\S+)*)(?: {3,}| *\t\s*)(\S.*)$/.exec(line) ?? []
  const close = chords.replace(/\s+/g, ' ')
  return mayBeChords(close) && isChords(close) ? [asChords(chords), words] : [line]
}

/** Behind words "[x2]", "(bis)" and "x2" are for the band, and "(suave)" behind chords. */
function partNote(line: string): string[] {
  const at = line.search(/(?:[[({][^[\](){}]*[\])}]|(?<=[\s.…])(?:x\d|\dx|bis))\s*$/i)
  if (at < 1 || isStandaloneChordLine(line)) return [line]
  const [before, note] = [line.slice(0, at).trimEnd(), line.slice(at)]
  if (isStandaloneChordLine(before)) return isRemark(note) ? [before, `//#CUE ${note}`] : [line]
  return readBandNote(note) ? [before, note] : [line]
}

/** Parts what stands in one line: a name, its chords, words, and what is for the band. */
function partLine(rawLine: string, isChords: IsChords): string[] {
  const line = rawLine.trim()
  if (!line || readTagLine(rawLine)) return [rawLine]
  const parted = partName(line)
  if (parted) return parted
  if (readName(line)) return [line]
  const partWords = (words: string) => partFarChords(words, isChords).flatMap(partNote)
  const [, inBrackets, marked = inBrackets ?? '', words = ''] = namedWords.exec(line) ?? []
  // "*Solo* Tú" is sung: stars also stress a word.
  const name = marked.replaceAll('*', '')
  return readSectionName(name) ? [name, ...partWords(words)] : partWords(rawLine)
}

/** The chords above "Coro: Gloria" belong to its words. */
export function partLines(lines: readonly string[], isChords: IsChords): string[] {
  const parted: string[] = []
  for (const line of lines) {
    const parts = partLine(line, isChords)
    // "Final Victory..." within a stanza is sung.
    const [first = '', ...others] = parted.at(-1)?.trim() ? parts : parts.flatMap(partFirstWords)
    const isNamed = others.length > 0 && readName(first.trim())
    const hasChords = isNamed && isChords(parted.at(-1) ?? '') && !readName(parted.at(-2)?.trim() ?? '')
    parted.splice(hasChords ? -1 : parted.length, 0, first)
    parted.push(...others)
  }
  return parted
}
