import { readSigns } from '#model/basics/signs'
import { isStandaloneChordLine } from './chord-line'
import { readChordPro } from './chord-pro'
import { readSectionName } from './import/section-tag'

/** "[Verso 1: Ana y Juan]" names who sings it, too. */
const singers = /^\s*\[([^\]:]+):([^\]]*)\]\s*$/

function sectionIn(line: string) {
  const [, name, rest] = singers.exec(line) ?? []
  return name ? (readSectionName(`${name} ${rest}`) ?? readSectionName(name)) : readSectionName(line)
}

/** Hymnals number their verses: "2" or "2." on a line of its own. */
const numberLine = /^\s*(\d{1,2})\s*[.):-]?\s*$/

function readSectionLine(line: string): { section: string; tag: string } | undefined {
  const [, number] = numberLine.exec(line) ?? []
  const verse = `VERSO ${Number(number)}`
  return number ? { section: verse, tag: verse } : sectionIn(line)
}

/** "Coro: Santo", "(Coro) Santo" and "Intro G D/F# Em" are two lines in one. */
const namedWords = /^\s*(?:\[([^[\]:]+)\]|(\([^()]+\)|\*+[^*]+\*+|[^:]+(?=:)))(?::(?!\d))?[*_\s]*(\S.*)$/
const namedChords = /^\s*([a-z-]+(?: \d+)?)\s+(\S+\s+\S.*)$/i

function partName(line: string): string[] {
  if (readSectionLine(line)) return [line]
  const [, inBrackets, name = inBrackets ?? '', words = ''] = namedWords.exec(line) ?? []
  if (readSectionName(name)) return [name, words]
  const [, above = '', chords = ''] = namedChords.exec(line) ?? []
  return readSectionName(above) && isStandaloneChordLine(chords) ? [above, chords] : [line]
}

/** PowerPoint and Word end a line within a paragraph in ways of their own, and pages fill their empty lines. */
const linesOf = (text: string): string[] =>
  readChordPro(
    readSigns(text)
      .replaceAll('\u00a0', ' ')
      .split(/\r\n?|[\n\v\f\u2028\u2029]/)
      .map((line, index, { length }) => (line.trim() || index === 0 || index === length - 1 ? line : '')),
  ).flatMap(partName)

/** What stands right under the name of a section. */
function wordsBelow(lines: readonly string[], name: number): string[] {
  const end = lines.findIndex((line, index) => index > name && (!line.trim() || readSectionLine(line)))
  return lines.slice(name + 1, end < 0 ? undefined : end)
}

/**
 * Lyrics from anywhere as text for the song editor. Pages, chats and files write the names of sections, chords and cues
 * in ways of their own, which the hall would read as lyrics.
 */
export function markPastedSections(text: string): string {
  const pasted = linesOf(text)
  const lines: string[] = []
  const sung = new Map<string, string[]>()
  let isNamed = false
  for (const [index, line] of pasted.entries()) {
    const named = readSectionLine(line)
    if (named) {
      const words = wordsBelow(pasted, index)
      // "Coro" alone between two verses asks for the chorus once more.
      const again = words.length === 0 ? (sung.get(named.section) ?? []) : []
      if (words.length > 0) sung.set(named.section, words)
      while (lines.at(-1)?.trim() === '') lines.pop()
      if (lines.length > 0) lines.push('')
      lines.push(`[${named.tag}]`, ...again)
      isNamed = again.length === 0
    } else {
      // No blank line parts a name from its words.
      if (line.trim() || !isNamed) lines.push(line)
      isNamed &&= !line.trim()
    }
  }
  return lines.join('\n')
}
