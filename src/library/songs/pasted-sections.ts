import { readSigns } from '#model/basics/signs'
import { chordLinesIn, isStandaloneChordLine } from './chord-line'
import { readChordPro } from './chord-pro'
import { readHeader, readTagLine } from './editor-lines'
import { readBandNote, readSectionName } from './import/section-tag'

/** "[Verso 1: Ana y Juan]" names who sings it, too. */
const singers = /^\[([^\]:]+):([^\]]*)\]$/

/** In brackets any words are a name: "[Primera parte]", "[Coro | 8b]". */
function sectionIn(line: string) {
  const [, name, rest] = singers.exec(line) ?? []
  if (name) return readSectionName(`${name} ${rest}`) ?? readSectionName(name)
  const known = readSectionName(line)
  const { section = '' } = (!known && readHeader(line)) || {}
  if (!section || /^vac[ií]o$/i.test(section)) return known
  return { section: readSectionName(`[${section}]`)?.section ?? section.toUpperCase(), tag: line.slice(1, -1).trim() }
}

/** Hymnals number their verses: "2" or "2." on a line of its own. */
const numberLine = /^(\d{1,2}) ?[.):-]?$/

interface Section {
  section: string
  tag: string
}

function readSectionLine(rawLine: string): Section | undefined {
  const line = rawLine.trim()
  const [, number] = numberLine.exec(line) ?? []
  const verse = `VERSO ${Number(number)}`
  return number ? { section: verse, tag: verse } : sectionIn(line)
}

const isForBand = (line: string) => readTagLine(line) !== undefined || isStandaloneChordLine(line)

/** "Coro: Santo", "(Coro) Santo", "Coro (Santo)" and "Intro G D/F# Em" are two lines in one. */
const namedWords =
  /^(?:\[([^[\]:]+)\]|(\([^()]+\)|\*+[^*]+\*+|[^:]+(?=:)|[^:()]+(?=\([^()]+\)[\s*_:.]*$)))(?::(?!\d))?[*_\s]*(\S.*)$/
const namedChords = /^\[?([a-z-]+(?: \d+)?)(?:\]|:|\b)\s*(\S+\s+\S.*)$/i

/** So is "Santo [x2]" and "Santo (bis)". */
function partNote(line: string): string[] {
  const at = line.search(/[[(][^[\]()]*[\])]\s*$/)
  const isSung = at > 0 && readBandNote(line.slice(at)) && !isForBand(line)
  return isSung ? [line.slice(0, at).trimEnd(), line.slice(at)] : [line]
}

function partName(rawLine: string): string[] {
  const line = rawLine.trim()
  if (readSectionLine(line)) return [line]
  const [, above = '', chords = ''] = namedChords.exec(line) ?? []
  // Before chords "Solo" is a name, too.
  if (readSectionName(`[${above}]`) && isStandaloneChordLine(chords)) return [`[${above}]`, chords]
  const [, inBrackets, name = inBrackets ?? '', words = ''] = namedWords.exec(line) ?? []
  if (!readSectionName(name)) return partNote(rawLine)
  return [name, ...partNote(words.replace(/^(\([^()]+\))[*_\s:.]+$/, '$1'))]
}

/** PowerPoint and Word end a line within a paragraph in ways of their own, and pages fill their empty lines. */
const linesOf = (text: string): string[] =>
  readChordPro(
    readSigns(text)
      .replaceAll('\u00a0', ' ')
      .split(/\r\n?|[\n\v\f\u2028\u2029]/)
      .map((line, index, { length }) => (line.trim() || index === 0 || index === length - 1 ? line : '')),
  ).flatMap(partName)

/** Without the empty lines at its end, but for one at its beginning: a line pasted behind a word stays apart from it. */
function endParagraph(lines: string[]): void {
  const last = lines.findLastIndex((line) => line.trim())
  lines.length = Math.min(lines.length, last + 1 || 1)
}

/** The lines with those for the band as the song editor has them. What is told at the end of a paragraph stands in its slide. */
function markBand(lines: readonly string[], isChords: (line: string) => boolean): string[] {
  const marked: string[] = []
  for (const [index, line] of lines.entries()) {
    const note = readBandNote(line)
    const next = lines[index + 1] ?? ''
    if (note && (!next.trim() || readSectionLine(next))) endParagraph(marked)
    const isClear = isStandaloneChordLine(line) || !isChords(line)
    marked.push(note ? `//#CUE ${note}` : isClear ? line : `.${line}`)
  }
  return marked
}

/** The next words behind an empty line are not theirs. */
const interludes = ['INTRO', 'INSTRUMENTAL']
const longestChorus = 40

interface Part extends Section {
  /** What stands below the name, up to an empty line or another name. */
  words: string[]
  /** Whether an empty line parts the two. */
  isApart: boolean
}

function readPart(
  lines: readonly string[],
  names: readonly (Section | undefined)[],
  { section, tag }: Section,
  at: number,
): Part {
  let from = at + 1
  while (lines[from]?.trim() === '') from++
  let to = from
  while (lines[to]?.trim() && !names[to]) to++
  const words = lines.slice(from, to)
  const isApart = from > at + 1
  const isEmpty = isApart && interludes.includes(section) && !words.every(isForBand)
  return { section, tag, words: isEmpty ? [] : words, isApart }
}

/** Whether the name alone asks for these words once more. */
const isRepeated = ({ section, words }: Part) =>
  words.length > 0 && words.length <= longestChorus && ![...interludes, 'FINAL'].includes(section)

/**
 * Lyrics from anywhere as text for the song editor. Pages, chats and files write the names of sections, chords and cues
 * in ways of their own, which the hall would read as lyrics. For one slide, the whole song tells what is a chord.
 */
export function markPastedSections(text: string, isChords?: (line: string) => boolean): string {
  const found = linesOf(text)
  const pasted = markBand(found, isChords ?? chordLinesIn(found))
  const names = pasted.map(readSectionLine)
  const parts = names.map((name, index) => name && readPart(pasted, names, name, index))
  /** Chord pages have an empty line below each name. Elsewhere "Coro" alone between two verses asks for it once more. */
  const areApart = parts.find((part) => part?.words.length)?.isApart

  const lines: string[] = []
  const sung = new Map<string, string[]>()
  let isNamed = false
  for (const [index, line] of pasted.entries()) {
    const part = parts[index]
    if (part) {
      const { section, tag, words, isApart } = part
      const again = words.length === 0 || (isApart && !areApart) ? (sung.get(section) ?? []) : []
      if (again.length === 0 && isRepeated(part)) sung.set(section, words)
      endParagraph(lines)
      if (lines.at(-1)?.trim()) lines.push('')
      lines.push(`[${tag}]`, ...again)
      isNamed = words.length > 0 && again.length === 0
    } else {
      // No blank line parts a name from its words.
      if (line.trim() || !isNamed) lines.push(line)
      isNamed &&= !line.trim()
    }
  }
  return lines.join('\n')
}
