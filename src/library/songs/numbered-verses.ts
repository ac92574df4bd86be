import { isStandaloneChordLine } from './chord-line'
import { readSectionName } from './import/section-tag'

const numbered = /^\s*(\d{1,2})(?: ?[.)ºª°-]{1,2}\s*(?=\p{L})| (?=\p{Lu}))/u

/** "1. Castillo fuerte" names a verse where each number begins a stanza. Points of a sermon and Bible verses keep theirs. */
export function nameVerses(lines: readonly string[]): readonly string[] {
  const numbers = new Map(
    lines.flatMap((line, index) => (numbered.test(line) ? [[index, Number.parseInt(line, 10)]] : [])),
  )
  const hasNames = lines.some((line) => readSectionName(line.trim()))
  const isFirstLine = (index: number) => {
    let above = index - 1
    while (isStandaloneChordLine(lines[above] ?? '')) above--
    const isBelow = lines[index + 1]?.trim() && !numbers.has(index + 1)
    return isBelow && (hasNames || !lines[above]?.trim())
  }
  const found = [...numbers.values()]
  const areVerses = found.includes(1) && found.includes(2) && [...numbers.keys()].every(isFirstLine)
  return areVerses ? lines.map((line) => line.replace(numbered, 'Verso $1: ')) : lines
}
