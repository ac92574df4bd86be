import { isStandaloneChordLine } from './chord-line'
import { readSectionName } from './import/section-tag'

/** "1. Castillo", "2) Nuestro", "3 Sin" */
const numbered = /^\s*(\d{1,2})(?: ?([.)ºª°-]{1,2})\s*(?=\p{L})| (?=\p{Lu}))/u

/** "1. Castillo fuerte" names a verse where each number begins a stanza. Points of a sermon and Bible verses keep theirs. */
export function nameVerses(lines: readonly string[]): readonly string[] {
  const found = new Map(
    lines.flatMap((line, index) => {
      const [begins, number, mark] = numbered.exec(line) ?? []
      return begins ? [[index, { number, mark }] as const] : []
    }),
  )
  const hasNames = lines.some((line) => readSectionName(line.trim()))
  const isFirstLine = (index: number) => {
    let above = index - 1
    while (isStandaloneChordLine(lines[above] ?? '')) above--
    const isBelow = lines[index + 1]?.trim() && !found.has(index + 1)
    return isBelow && (hasNames || !lines[above]?.trim())
  }
  const numbers = [...found.values()]
  const areCounted = ['1', '2'].every((wanted) => numbers.some(({ number }) => number === wanted))
  const areMarked = hasNames && numbers.every(({ mark }) => mark)
  const areVerses = (areCounted || areMarked) && [...found.keys()].every(isFirstLine)
  return areVerses ? lines.map((line) => line.replace(numbered, 'Verso $1: ')) : lines
}
