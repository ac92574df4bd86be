import { endsAtWord, firstWordsIn, isCutShort, wordsIn, wordsOf } from './first-words'
import { type SectionName, titleOf } from './import/section-tag'
import { isRemark } from './import/section-words'
import type { SongLine } from './song-lines'

interface Section {
  /** Stanzas without one can be asked for by their first words, too. */
  name: string
  lines: readonly SongLine[]
  /** All that is sung, in plain letters; nothing where the words themselves are cut short. */
  words: readonly string[]
  letters: string
}

/** What was sung so far, in this order. */
export type Sung = Section[]

export const longestSection = 40

export const hasWords = (lines: readonly SongLine[]) => lines.some(({ is }) => is === 'words')
/** Chords alone ask the hall for no words there. */
export const isPlayed = ({ section }: SectionName) => /^(?:INTRO|INSTRUMENTAL|SOLO|FINAL)/.test(section)

/** What is sung once more becomes the last. */
function keep(section: Section, sung: Sung): void {
  const known = sung.findIndex(({ name, letters }) => name === section.name && letters === section.letters)
  if (known >= 0) sung.splice(known, 1)
  sung.push(section)
}

function keepLines(name: string, lines: readonly SongLine[], sung: Sung): void {
  const words = firstWordsIn(lines).length > 0 ? [] : wordsOf(lines)
  keep({ name, lines, words, letters: words.join('') }, sung)
}

/** The sections that begin with these words, best where one of theirs ends there, too: "Ven" is no "Vengan". */
function beginningWith(first: readonly string[], sung: Sung): Sung {
  const letters = first.join('')
  const found = letters ? sung.filter((section) => section.letters.startsWith(letters)) : []
  const exact = found.filter(({ words }) => endsAtWord(words, letters.length))
  return exact.length > 0 ? exact : found
}

const fullName = ({ section, remark }: SectionName) => (remark ? `${section} (${remark.toLowerCase()})` : section)
const isLaterPart = ({ remark }: SectionName) => /\bpart/i.test(remark) && !/\b(?:1|I\b|prim)/i.test(remark)

function lastOf(names: readonly string[], sung: Sung): Section | undefined {
  for (const wanted of names) {
    const found = sung.findLast(({ name }) => name === wanted)
    if (found) return found
  }
  return undefined
}

const lastByName = (name: SectionName, sung: Sung) => lastOf([fullName(name), name.section, `${name.section} 1`], sung)

export function rememberStanza(lines: readonly SongLine[], sung: Sung): void {
  if (lines.length <= longestSection && hasWords(lines)) keepLines('', lines, sung)
}

/** The parts of a section come again together where its name stands alone. What is only played replaces nothing sung. */
export function remember(name: SectionName, lines: readonly SongLine[], sung: Sung): void {
  if (lines.length === 0 || lines.length > longestSection) return
  const known = lastOf([name.section], sung)?.lines
  if (known && !hasWords(lines)) return
  const title = `[${titleOf(name)}]`
  keepLines(fullName(name), lines, sung)
  if (!known || !isLaterPart(name)) keepLines(name.section, lines, sung)
  else if (known.length < longestSection && !known.some(({ text }) => text === title))
    keepLines(name.section, [...known, { is: 'blank', text: '' }, { is: 'stage', text: title }, ...lines], sung)
}

/** Whether words behind an empty line are still those of the name above it, or it asks for its section once more. */
export function isNewOrSame({ section }: SectionName, words: readonly SongLine[], sung: Sung): boolean {
  const known = sung.filter(({ name, letters }) => name === section && letters !== '')
  const line = wordsIn(words.find(({ is }) => is === 'words')?.text ?? '').join('')
  return known.length === 0 || (line !== '' && known.some(({ letters }) => letters.startsWith(line)))
}

/** Also "..." below a name asks for no words of its own. */
const isSilent = (name: SectionName, lines: readonly SongLine[]) =>
  lines.every(
    ({ is, text }) =>
      is === 'note' || (is === 'chords' && !isPlayed(name)) || (is === 'words' && wordsIn(text).length === 0),
  )

/** What is sung in brackets beside a name: "Coro (Gloria, gloria...)". Else they may tell who sings it. */
export function wordsBeside(name: SectionName, below: readonly SongLine[], sung: Sung): readonly SongLine[] {
  if (!name.remark || isRemark(name.remark) || !isSilent(name, below)) return []
  return isCutShort(name.remark) || !lastByName(name, sung) ? [{ is: 'words', text: `(${name.remark})` }] : []
}

/** What a name asks for once more: the section that begins with the words given for it, without any the last of its name. */
export function callAgain(name: SectionName, given: readonly SongLine[], sung: Sung): readonly SongLine[] | undefined {
  if (isSilent(name, given)) {
    const known = lastByName(name, sung)
    if (known) keep(known, sung)
    return known && [...known.lines, ...given.filter(({ is }) => is !== 'words')]
  }
  const found = beginningWith(firstWordsIn(given), sung)
  const known = lastOf([fullName(name), name.section], found) ?? found.at(-1)
  if (!known) return undefined
  remember(name, known.lines, sung)
  return [...known.lines, ...given.filter(({ is }) => is === 'note' || is === 'stage')]
}
