import { cleanWord, endsInPunctuation, mayPart, partsVerbFromObject, scoreOfStart } from './spanish-words'

const shortestSide = 7
const fewestWords = 4

/** How good it is to cut before this word into sides of these lengths, or nothing where it must not be cut. */
function scoreOf(
  words: readonly string[],
  at: number,
  lengths: readonly [left: number, right: number],
  limit: number,
): number | undefined {
  const [last = '', first = '', second = ''] = words.slice(at - 1, at + 2)
  const [word, next] = [cleanWord(last), cleanWord(first)]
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
  let left = -1
  for (let at = 1; at < words.length; at++) {
    left += 1 + (words[at - 1] as string).length
    const score = scoreOf(words, at, [left, text.length - left - 1], maxLineChars)
    if (score !== undefined && score > (best?.score ?? -Infinity)) best = { score, at }
  }
  if (!best) return [text]
  return [words.slice(0, best.at), words.slice(best.at)]
    .map((side) => side.join(' '))
    .flatMap((side) => (side.length > maxLineChars + 11 ? smartSplitSpanishLyricLine(side, maxLineChars) : side))
}
