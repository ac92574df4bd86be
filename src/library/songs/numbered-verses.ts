/** "1. Castillo", "2) Nuestro", "3 Sin" */
const numbered = /^\s*(\d{1,2})(?: ?([.)ºª°-]{1,2})\s*(?=\p{L})| (?=\p{Lu}))/u

/** "1. Castillo fuerte" begins a verse of a song whose sections have names. The points of a sermon keep their numbers. */
export function nameVerses(lines: readonly string[]): readonly string[] {
  const found = lines.flatMap((line, index) => {
    const [begins, number, mark] = numbered.exec(line) ?? []
    return begins ? { index, number, mark } : []
  })
  const areCounted = ['1', '2'].every((wanted) => found.some(({ number }) => number === wanted))
  const areVerses =
    (areCounted || found.every(({ mark }) => mark)) &&
    found.every(({ index }) => lines[index + 1]?.trim() && !numbered.test(lines[index + 1] ?? ''))
  return areVerses ? lines.map((line) => line.replace(numbered, 'Verso $1: ')) : lines
}
