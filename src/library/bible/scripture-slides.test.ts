import { expect, test } from 'vitest'
import { balanceChunkIntoLines, splitScriptureIntoSlideChunks } from './scripture-slides'

/** Words of so many letters, with a blank between them. */
const words = (...lengths: (number | string)[]) =>
  lengths.map((each) => (typeof each === 'string' ? each : 'x'.repeat(each))).join(' ')
const nines = (count: number) => Array.from({ length: count }, () => 9)

test.each<[text: string, limit: number, lengths: number[]]>([
  ['', 100, [0]],
  [words(...nines(9)), 100, [89]],
  // A tail of fewer than 22 letters joins what stands before it, up to 1.15 times the limit …
  [words(...nines(10), 14), 100, [114]],
  // … or takes half of its words.
  [words(...nines(10), 15), 100, [59, 55]],
  [words(...nines(10), 9, 11), 100, [59, 61]],
  [words(...nines(10), 9, 12), 100, [99, 22]],
  // A sentence may end a part once it has 68 letters; a comma never does.
  [words(...nines(6), 'xxxxxxx.', ...nines(6)), 100, [68, 59]],
  [words(...nines(6), 'xxxxxx.', ...nines(6)), 100, [97, 29]],
  [words(...nines(6), 'xxxxxxx,', ...nines(6)), 100, [98, 29]],
  [words(30, 120, 30), 100, [30, 120, 30]],
  [words(...nines(7)), 10, [39, 29]],
])('%j at %d characters is cut into parts of %j', (text, limit, lengths) => {
  expect(splitScriptureIntoSlideChunks(text, limit).map(({ length }) => length)).toEqual(lengths)
})

test.each([
  [0, [0]],
  [5, [5]],
  [7, [5, 2]],
  [11, [6, 5]],
  [18, [6, 6, 6]],
  [19, [8, 8, 3]],
])('%d words stand in lines of %j', (count, lines) => {
  const text = balanceChunkIntoLines(` ${'a '.repeat(count)}`)
  expect(text.split('\n').map((line) => line.split(' ').filter(Boolean).length)).toEqual(lines)
})
