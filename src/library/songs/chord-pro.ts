import { beginsWithCapital, chordsIn } from './chord'
import { chordLinesIn, mayBeChords } from './chord-line'
import { isCutShort } from './first-words'
import { readSectionName } from './import/section-tag'

/** Texts for musicians have chords in brackets among the words, and lines like "{title: …}" for what is not sung. */

const command = /^\{\s*([a-z]\w*)([:\s].*)?\}$/i
const bareCommand = /^(?:[se]o[cvbtg]|(?:start|end)_of_\w+|chorus|new_\w+|np|npp|col(?:umn_break|b)|g|grid|no_grid|ng)$/
const comment = /^(?:c|ci|cb|comment\w*|highlight)$/
const sectionsOfCommands: readonly [command: RegExp, section: string][] = [
  [/^(?:soc|start_of_chorus|chorus)$/, 'Coro'],
  [/^(?:sov|start_of_verse)$/, 'Verso'],
  [/^(?:sob|start_of_bridge)$/, 'Puente'],
]
const startOfTab = /^(?:so[tg]|start_of_(?:tab|grid|abc|ly))$/
const endOfSection = /^(?:eo[cvbtg]|end_of_\w+)$/

function readCommand(line: string): { name: string; value: string } | undefined {
  const [, written = '', rest = ''] = command.exec(line.trim()) ?? []
  const name = written.toLowerCase()
  const value = rest.trim().replace(/^:\s*/, '')
  return name && (line.includes(':') || bareCommand.test(name)) ? { name, value } : undefined
}

/** What such a text tells of its song. */
export function aboutSong(text: string): { title: string; author: string; key: string; bpm: number | '' } {
  const commands = text.split(/\r?\n/).flatMap((line) => readCommand(line) ?? [])
  const told = (...names: string[]) => commands.find(({ name }) => names.includes(name))?.value ?? ''
  return {
    title: told('title', 't'),
    author: told('artist', 'composer', 'lyricist'),
    key: told('key'),
    bpm: Math.round(Number.parseFloat(told('tempo'))) || '',
  }
}

/** "[C]" and "[B1]" above words are the chorus and the bridge. */
const shortSection = /^\s*\[[BC][1-4]?\]\s*$/

/** What stands in it, and the letter that follows. */
const bracket = /\[([^[\]\n]*)\](?=(\p{L})?)/gu

/** Old translations have words in brackets: "[La]" is a chord next to others, or at a syllable. */
function chordsInBrackets(text: string): (inside: string) => boolean {
  const found = [...text.matchAll(bracket)].map(([, inside = '', letter]) => ({ inside: inside.trim(), letter }))
  const different = (some: typeof found) =>
    [...new Set(some.map(({ inside }) => inside))].filter(mayBeChords).join('  ')
  const atSyllables = `  ${different(found.filter(({ letter }) => letter))}`
  const inCapitals = different(found.filter(({ inside }) => chordsIn(inside).every(beginsWithCapital)))
  return chordLinesIn([...found.map(({ inside }) => inside), atSyllables, inCapitals])
}

/** "[G]Hoy [D]canto" as the chords above their syllables, and the words. Behind a name they stay. */
function liftChords(line: string, isChords: (inside: string) => boolean): string[] {
  let chords = ''
  let taken = 0
  const words = line.replace(bracket, (found, inside, _, at) => {
    if (!mayBeChords(inside) || !isChords(inside)) return found
    chords = (chords && `${chords} `).padEnd(at - taken) + inside.trim()
    taken += found.length
    return ''
  })
  if (!chords || readSectionName(words)) return [line]
  return words.trim() ? [`.${chords}`, words] : [`.${chords}`]
}

function withChordsAbove(lines: readonly string[]): string[] {
  const isChords = chordsInBrackets(lines.join('\n'))
  return lines.flatMap((line, index) => {
    const isSection = shortSection.test(line) && !lines[index - 1]?.trim() && lines[index + 1]?.trim()
    return isSection ? line : liftChords(line, isChords)
  })
}

/** The lines with everything for the band where the song editor has it. */
export function readChordPro(lines: readonly string[]): string[] {
  if (!lines.some(readCommand)) return withChordsAbove(lines)
  const read: string[] = []
  /** Comments stand in the slide of the words below them. */
  const cues: string[] = []
  let isTab = false
  for (const line of lines) {
    const { name = '', value = '' } = readCommand(line) ?? {}
    const section = sectionsOfCommands.find(([pattern]) => pattern.test(name))?.[1]
    if (section) {
      const label = /^label="(.*)"$/.exec(value)?.[1] ?? value
      const named = isCutShort(label) ? `${section} (${label})` : section
      read.push('', readSectionName(label) ? label : named)
    } else if (comment.test(name)) {
      if (readSectionName(value)) read.push('', value)
      else if (value) cues.push(`//#CUE ${value}`)
    } else if (name) {
      isTab = startOfTab.test(name)
      if (endOfSection.test(name)) read.push('')
    } else if (isTab && line.trim()) {
      read.push(`//#TAB ${line}`)
    } else if (!line.startsWith('#')) {
      if (line.trim()) read.push(...cues.splice(0))
      read.push(line)
    }
  }
  const last = read.findLastIndex((line) => line.trim())
  const filled = [...read.slice(0, last + 1), ...cues]
  return withChordsAbove(filled.filter((line, index) => line.trim() || filled[index - 1]?.trim()))
}
