import { cleanWord, endsInPunctuation, mayPart, partsVerbFromObject, scoreOfStart } from './spanish-words'

const shortestSide = 7
const fewestWords = 4

/** How good it is to cut here, or nothing where it must not be cut. */
function scoreOf(left: readonly string[], right: readonly string[], limit: number): number | undefined {
  const [last = '', first = '', second = ''] = [left.at(-1), ...right]
  const [word, next] = [cleanWord(last), cleanWord(first)]
  const lengths = [left.join(' ').length, right.join(' ').length] as const
  const isPunctuated = endsInPunctuation(last)
  if (Math.min(...lengths) < shortestSide || (!isPunctuated && !mayPart(word, next))) return undefined

  const excess = lengths.reduce((sum, length) => sum + Math.max(0, length - limit - 5), 0)
  return (
    -1.15 * Math.abs(lengths[0] - lengths[1]) -
    2.4 * excess +
    (isPunctuated ? 25 : 0) +
    scoreOfStart(next, cleanWord(second)) -
    (!isPunctuated && partsVerbFromObject(word, next) ? 8 : 0)
  )
}

/** Cuts a line that is too long where a singer would breathe. One without such a place stays whole. */
export function smartSplitSpanishLyricLine(line: string, maxLineChars = 31): string[] {
  const text = line.trim().replaceAll(/\s+/g, ' ')
  const words = text.split(' ')
  if (!text) return []
  if (text.length <= maxLineChars || words.length < fewestWords) return [text]

  let best: { score: number; at: number } | undefined
  for (let at = 1; at < words.length; at++) {
    const score = scoreOf(words.slice(0, at), words.slice(at), maxLineChars)
    if (score !== undefined && score > (best?.score ?? -Infinity)) best = { score, at }
  }
  if (!best) return [text]
  return [words.slice(0, best.at), words.slice(best.at)]
    .map((side) => side.join(' '))
    .flatMap((side) => (side.length > maxLineChars + 11 ? smartSplitSpanishLyricLine(side, maxLineChars) : side))
}
