import type { SectionName } from './import/section-tag'
import type { SongLine } from './song-lines'
import { belongTo, hasWords, isPlayed, longestSection, type SungSoFar } from './sung'

/** The next words behind an empty line are not theirs. */
const interludes = ['INTRO', 'INSTRUMENTAL']

function linesUpTo(ends: readonly SongLine['is'][], lines: readonly SongLine[], from: number): readonly SongLine[] {
  let to = from
  while (lines[to] && !ends.includes((lines[to] as SongLine).is)) to++
  return lines.slice(from, to)
}

export const paragraphAt = (lines: readonly SongLine[], from: number) => linesUpTo(['blank', 'name'], lines, from)

const isVerse = ({ section }: SectionName) => /^V/.test(section)

/** What stands below a name. */
interface Part {
  /** Its paragraph, without the empty lines that chord pages have below each name, or below its chords. */
  below: readonly SongLine[]
  end: number
  /** All that is sung by that name: where verses have names, also the stanzas up to the next section. */
  section: readonly SongLine[]
  /** Whether this is the beginning of a verse of several stanzas. */
  goesOn: boolean
}

/**
 * Reads the parts of a song, one after the other. Chord pages have an empty line below each name. In other songs
 * "Coro" alone between two verses asks for it once more, unless the same words follow.
 */
export function partReader(lines: readonly SongLine[], sung: SungSoFar): (name: SectionName, at: number) => Part {
  const firstVerse = lines.findIndex((line) => line.is === 'name' && isVerse(line))
  let areApart: boolean | undefined

  const isBelow = (name: SectionName, hasChords: boolean, next: readonly SongLine[]): boolean => {
    if (next.length === 0) return false
    if (isPlayed(name)) return !hasChords && !(hasWords(next) && interludes.includes(name.section))
    const areOthersApart = firstVerse >= 0 && areApart === true
    return areOthersApart || belongTo(name, next, sung)
  }

  const sectionOf = (name: SectionName, below: readonly SongLine[], others: readonly SongLine[], next: number) => {
    const line = lines[next]
    const isOther = line?.is === 'name' && line.section !== name.section
    const areVersesNamed = firstVerse >= 0 && firstVerse <= next
    const isShort = below.length + others.length <= longestSection
    if (!hasWords(below) || !isOther || !areVersesNamed || !isShort) return below
    return [...below, ...others.slice(0, others.findLastIndex(({ is }) => is === 'words' || is === 'note') + 1)]
  }

  return (name, at) => {
    let start = at + 1
    let part = paragraphAt(lines, start)
    let hasChords = false
    while (!hasWords(part)) {
      hasChords ||= part.some(({ is }) => is === 'chords')
      let next = start + part.length
      while (lines[next]?.is === 'blank') next++
      const behind = paragraphAt(lines, next)
      if (!isBelow(name, hasChords, behind)) break
      start = next
      part = behind
    }
    if (hasWords(part)) areApart ??= start > at + 1
    const end = start + part.length
    const below = lines.slice(at + 1, end).filter(({ is }) => is !== 'blank')
    const others = linesUpTo(['name'], lines, end)
    const section = sectionOf(name, below, others, end + others.length)
    return { below, end, section, goesOn: isVerse(name) && hasWords(others) }
  }
}
