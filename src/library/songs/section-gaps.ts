import { wordsKey } from './search-songs'
import type { SongLine } from './song-lines'

/** The next words behind an empty line are not theirs. */
const interludes = ['INTRO', 'INSTRUMENTAL']
/** Chords alone ask the hall for no words there. */
export const played = /^(?:INTRO|INSTRUMENTAL|SOLO|FINAL)/

export const hasWords = (lines: readonly SongLine[]) => lines.some(({ is }) => is === 'words')
/** The first line of them, however it is written. */
const beginningOf = (lines: readonly SongLine[]) =>
  wordsKey(lines.find(({ is }) => is === 'words')?.text.replace(/\betc\W*$/i, ''))

const isShortened = (lines: readonly SongLine[]) => {
  const [words, ...others] = lines.filter(({ is }) => is === 'words')
  return others.length === 0 && /(?:\.\.|…|\betc\.?)\W*$/i.test(words?.text ?? '')
}

export function linesUpTo(
  ends: readonly SongLine['is'][],
  lines: readonly SongLine[],
  from: number,
): readonly SongLine[] {
  let to = from
  while (lines[to] && !ends.includes((lines[to] as SongLine).is)) to++
  return lines.slice(from, to)
}

export const isVerse = (line: SongLine | undefined) => line?.is === 'name' && /^V/.test(line.section)

export const paragraphAt = (lines: readonly SongLine[], from: number) => linesUpTo(['blank', 'name'], lines, from)

/**
 * Takes out the empty line that chord pages have below each name, or below its chords. In other songs "Coro" alone
 * between two verses asks for it once more, unless the same words follow.
 */
export function closeGaps(lines: readonly SongLine[]): SongLine[] {
  const areVersesNamed = lines.some(isVerse)
  const beginnings = new Map<string, string>()
  let areApart: boolean | undefined

  const isBelow = (section: string, hasChords: boolean, next: readonly SongLine[]): boolean => {
    const words = beginningOf(next)
    if (next.length === 0) return false
    if (played.test(section)) return !hasChords && !(words && interludes.includes(section))
    const known = beginnings.get(section)
    return !known || known === words || (areVersesNamed && areApart === true)
  }

  const gaps = new Set<number>()
  for (const [index, line] of lines.entries()) {
    if (line.is !== 'name') continue
    let part = paragraphAt(lines, index + 1)
    let end = index + 1 + part.length
    let isApart = false
    let hasChords = false
    while (!hasWords(part)) {
      hasChords ||= part.some(({ is }) => is === 'chords')
      let next = end
      while (lines[next]?.is === 'blank') next++
      const behind = paragraphAt(lines, next)
      if (!isBelow(line.section, hasChords, behind)) break
      part = behind
      for (let gap = end; gap < next; gap++) gaps.add(gap)
      isApart = true
      end = next + part.length
    }
    const words = beginningOf(part)
    if (!words) continue
    const known = beginnings.get(line.section)
    // "Coro: Gloria a Dios..." asks for all of it.
    if (known?.startsWith(words) && isShortened(part)) for (let at = end - part.length; at < end; at++) gaps.add(at)
    areApart ??= isApart
    if (!beginnings.has(line.section)) beginnings.set(line.section, words)
  }
  return lines.filter((_, index) => !gaps.has(index))
}
