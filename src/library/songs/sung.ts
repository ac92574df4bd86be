import { endsAtWord, firstLineOf, firstWordsIn, isCutShort, wordsIn, wordsOf } from './first-words'
import { readBandNote, type SectionName, titleOf } from './import/section-tag'
import { isRemark } from './import/section-words'
import type { SongLine } from './song-lines'

interface Sung {
  /** Stanzas without one can be asked for by their first words, too. */
  name: string
  lines: readonly SongLine[]
  /** All that is sung, in plain letters. */
  words: readonly string[]
  letters: string
  /** Whether it begins with words cut short, and so tells no more than who asks with them. */
  isCutShort: boolean
}

/** What was sung so far: the last by each name, and all of it in this order. */
export interface SungSoFar {
  byName: Map<string, Sung>
  all: Map<string, Sung>
}

export const nothingSung = (): SungSoFar => ({ byName: new Map(), all: new Map() })

export const longestSection = 40

export const hasWords = (lines: readonly SongLine[]) => lines.some(({ is }) => is === 'words')
/** Chords alone ask the hall for no words there. */
export const isPlayed = ({ section }: SectionName) => /^(?:INTRO|INSTRUMENTAL|SOLO|FINAL)/.test(section)

/** What is sung once more becomes the last. */
function keep(section: Sung, { byName, all }: SungSoFar): void {
  const key = `${section.name}\n${section.letters}`
  all.delete(key)
  all.set(key, section)
  byName.set(section.name, section)
}

function keepLines(name: string, lines: readonly SongLine[], sung: SungSoFar): void {
  const words = wordsOf(lines)
  const end = lines.findIndex(({ is }) => is === 'blank')
  const first = firstWordsIn(end < 0 ? lines : lines.slice(0, end))
  keep({ name, lines, words, letters: words.join(''), isCutShort: first.length > 0 }, sung)
}

export function rememberStanza(lines: readonly SongLine[], sung: SungSoFar): void {
  if (hasWords(lines) && lines.length <= longestSection) keepLines('', lines, sung)
}

const fullName = ({ section, remark }: SectionName) => (remark ? `${section} (${remark.toLowerCase()})` : section)
const isLaterPart = ({ remark }: SectionName) => /\bpart/i.test(remark) && !/\b(?:1|I\b|prim)/i.test(remark)

/** The parts of a section come again together where its name stands alone. What is only played replaces nothing sung. */
export function remember(name: SectionName, lines: readonly SongLine[], sung: SungSoFar): void {
  if (lines.length === 0 || lines.length > longestSection) return
  const known = sung.byName.get(name.section)?.lines
  if (known && !hasWords(lines)) return
  const title = `[${titleOf(name)}]`
  keepLines(fullName(name), lines, sung)
  if (!known || !isLaterPart(name)) keepLines(name.section, lines, sung)
  else if (known.length < longestSection && !known.some(({ text }) => text === title))
    keepLines(name.section, [...known, { is: 'blank', text: '' }, { is: 'stage', text: title }, ...lines], sung)
}

const lastByName = (name: SectionName, { byName }: SungSoFar) =>
  byName.get(fullName(name)) ?? byName.get(name.section) ?? byName.get(`${name.section} 1`)

/** Also "..." below a name asks for no words of its own. */
const isSilent = (name: SectionName, lines: readonly SongLine[]) =>
  lines.every(
    ({ is, text }) =>
      is === 'note' || (is === 'chords' && !isPlayed(name)) || (is === 'words' && wordsIn(text).length === 0),
  )

/** What stands in brackets beside a name and is not for the band. */
function saidBeside({ remark }: SectionName): string {
  const said = remark.replace(/(?:[\s.…]|\betc\b)+$/i, '')
  return !said || isRemark(said) || readBandNote(`(${said})`) ? '' : remark
}

/** What is sung in brackets beside a name: "Coro (Gloria, gloria...)". Else they may tell who sings it. */
export function wordsBeside(name: SectionName, below: readonly SongLine[], sung: SungSoFar): readonly SongLine[] {
  const said = saidBeside(name)
  const isSung = said && isSilent(name, below) && (isCutShort(said) || !lastByName(name, sung))
  return isSung ? [{ is: 'words', text: `(${said})` }] : []
}

/** What begins with these words: best a section of this name, and one where a word ends as theirs do. */
function beginningWith(first: readonly string[], name: SectionName, { all }: SungSoFar) {
  const letters = first.join('')
  const found = letters ? [...all.values()].filter((each) => each.letters.startsWith(letters)) : []
  const exact = found.filter(({ words }) => endsAtWord(words, letters.length))
  const best = exact.length > 0 ? exact : found
  const named = (wanted: string) => best.findLast((each) => each.name === wanted)
  return {
    own: named(fullName(name)) ?? named(name.section),
    // "Oh..." is sung anywhere.
    other: letters.length > 2 ? best.findLast(({ isCutShort }) => !isCutShort) : undefined,
  }
}

/** Whether words behind an empty line are those of the name above it: its first ones, the same once more, or a request. */
export function belongTo(name: SectionName, lines: readonly SongLine[], sung: SungSoFar): boolean {
  if (isCutShort(saidBeside(name))) return false
  const known = [...sung.all.values()].filter((each) => each.name === name.section && each.letters !== '')
  if (known.length === 0) return true
  const { own, other } = beginningWith(firstWordsIn(lines), name, sung)
  const line = firstLineOf(lines)
  const isSame = (each: Sung) => each.letters.startsWith(line) && firstLineOf(each.lines) === line
  return Boolean(own ?? other) || (line !== '' && known.some(isSame))
}

/**
 * What a name asks for once more: the section that begins with the words given for it, without any the last of its name.
 * A verse that goes on may begin as another section does.
 */
export function callAgain(
  name: SectionName,
  given: readonly SongLine[],
  goesOn: boolean,
  sung: SungSoFar,
): readonly SongLine[] | undefined {
  if (isSilent(name, given)) {
    const known = lastByName(name, sung)
    if (known) keep(known, sung)
    return known && [...known.lines, ...given.filter(({ is }) => is !== 'words')]
  }
  const { own, other } = beginningWith(firstWordsIn(given), name, sung)
  const known = own ?? (goesOn ? undefined : other)
  if (!known || known.isCutShort) return undefined
  remember(name, known.lines, sung)
  return [...known.lines, ...given.filter(({ is }) => is === 'note' || is === 'stage')]
}
