import { isStandaloneChordLine } from './chord-line'
import { normalizeHolyricsSectionTag } from './import/section-tag'

const sectionLine =
  /^\s*\(?((?:estrofa|verso|verse|pre[ -]?(?:coro|chorus)|coro|chorus|puente|bridge|intro|interludio|instrumental|outro|final)(?:\s+\d+)?)\)?:?(?:\s*\(?(x\s?\d|\d\s?x|bis)\)?)?\)?\s*:?\s*$/i

/** "[Verso 1: Ana y Juan]" names who sings it, too. */
const singers = /^\s*\[([^\]:]+):([^\]]*)\]\s*$/

function sectionIn(line: string): RegExpExecArray | null {
  const [, name, rest] = singers.exec(line) ?? []
  return name ? (sectionLine.exec(`${name} ${rest}`) ?? sectionLine.exec(name)) : sectionLine.exec(line)
}

/** Hymnals number their verses: "2" or "2." on a line of its own. */
const numberLine = /^\s*(\d{1,2})\s*[.):-]?\s*$/

function readSectionLine(line: string): { section: string; times: string } | undefined {
  const [, number] = numberLine.exec(line) ?? []
  if (number) return { section: `VERSO ${Number(number)}`, times: '' }
  const [, name, times = ''] = sectionIn(line) ?? []
  return name ? { section: name.replace(/^estrofa/i, 'verso').toUpperCase(), times } : undefined
}

/** "Intro: G D/F# Em" is two lines in one. */
const namedChords = /^\s*\[?([a-z-]+(?: \d+)?)\]?:?\s+(\S+\s+\S.*)$/i

function partChords(line: string): string[] {
  const [, name = '', chords = ''] = namedChords.exec(line) ?? []
  return sectionLine.test(name) && isStandaloneChordLine(chords) ? [name, chords] : [line]
}

/** PowerPoint and Word end a line within a paragraph in ways of their own, and pages fill their empty lines. */
const linesOf = (text: string): string[] =>
  text
    .split(/\r\n?|[\n\v\f\u2028\u2029]/)
    .map((line, index, { length }) => (line.trim() || index === 0 || index === length - 1 ? line : ''))
    .flatMap(partChords)

/** What stands right under the name of a section. */
function wordsBelow(lines: readonly string[], name: number): string[] {
  const end = lines.findIndex((line, index) => index > name && (!line.trim() || readSectionLine(line)))
  return lines.slice(name + 1, end < 0 ? undefined : end)
}

/** Lyrics from a page or a chat name their sections "Coro:" or "(Coro x2)" on a line of its own, which the hall would read as lyrics. */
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
      lines.push(`[${normalizeHolyricsSectionTag(`${named.section} ${named.times}`, '')}]`, ...again)
      isNamed = again.length === 0
    } else {
      // No blank line parts a name from its words.
      if (line.trim() || !isNamed) lines.push(line)
      isNamed &&= !line.trim()
    }
  }
  return lines.join('\n')
}
