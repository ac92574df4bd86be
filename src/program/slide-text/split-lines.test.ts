/*
 * Checks how lines are cut at phrases, joined evenly for subtitles and wrapped to a width, mostly
 * by the number of words in each resulting line.
 */
import { expect, test } from 'vitest'
import { reflowLinesToSubtitle, smartSemanticLineSplit, wrapTextToMaxWidth } from './split-lines'

const words = (count: number) => Array.from({ length: count }, (_, index) => `w${index}`)
const counts = (lines: string[]) => lines.map((line) => line.split(' ').filter(Boolean).length)

// A cut needs two words on either side: in eight words, index 6 still counts, while index 0 and 7
// do not, which leaves the middle.
test.each([
  ['a short line stays', 'uno dos tres cuatro porque', [5]],
  ['a new thought opens the second line', 'uno dos porque, cuatro cinco seis', [2, 4]],
  ['so does a key word, however it is written', 'uno dos tres cuatro cinco seis «Dios» ocho', [6, 2]],
  ['not at the ends', 'Dios amor tres cuatro cinco seis siete Rey', [4, 4]],
])('phrases: %s', (_, line, expected) => {
  expect(counts(smartSemanticLineSplit([line], 'SEMANTIC_LINEBREAK'))).toEqual(expected)
  expect(smartSemanticLineSplit([line], 'SEMANTIC_ACCENT')).toEqual([line])
})

// The 28 words have 101 letters and blanks, above the 96 that three lines need; the cuts fall at
// 10 and 19. One word of 47 is over 46, so it is cut too, with an empty second line.
test.each([
  ['eight short words', words(8), 2, [8]],
  ['nine', words(9), 2, [5, 4]],
  ['a long text', words(28), 3, [10, 9, 9]],
  ['a long text where two lines are wanted', words(28), 2, [14, 14]],
  ['one line is wanted', words(28), 1, [28]],
  ['nothing but blanks', [' ', '\t'], 2, []],
  ['one endless word', ['a'.repeat(47)], 2, [1, 0]],
])('a subtitle of %s', (_, lines, maxLines, expected) => {
  expect(counts(reflowLinesToSubtitle(lines, maxLines))).toEqual(expected)
})

test('wrapped lines keep to the width, but for words that are wider', () => {
  const wrapped = wrapTextToMaxWidth('endlessly one two three four', ({ length }) => length, 7)
  expect(wrapped).toEqual(['endlessly', 'one two', 'three', 'four'])
})
