/*
 * Makes every character a slide, so that 'abcd' has 'c' on air at index 2, and follows it through
 * edits.
 */
import { expect, test } from 'vitest'
import { placeOnAir } from './place-on-air'

const slides = (texts: string) => [...texts].map((text) => ({ tag: '', text, isBlank: text === ' ', metaTags: {} }))

test.each([
  ['it is cut out and pasted elsewhere', ['abcd', 'abd', 'cabd'], 'c'],
  ['all is typed over, and that is undone', ['abcd', 'x', 'y', 'abcd'], 'c'],
  ['all is cut, and pasted again', ['abcd', '', 'abcd'], 'c'],
  ['it is deleted', ['abcd', 'abd', 'abdX'], 'd'],
  ['it is changed, and its old words stand elsewhere later', ['abcd', 'abXd', 'abXdc'], 'X'],
])('the slide on air when %s', (_, [first = '', ...edits], shown) => {
  // Each edit starts from the index the last one returned, because placeOnAir remembers a cut
  // slide between calls.
  let text = first
  let index = 2
  for (const edit of edits) {
    index = placeOnAir(slides(text), index, slides(edit))
    text = edit
  }
  expect(text[index]).toBe(shown)
})

test('who went on meanwhile stays there', () => {
  expect(placeOnAir(slides('abcd'), 2, slides('abd'))).toBe(2)
  // 'a' is on air, not the 'd' that replaced 'c', so the cut is forgotten.
  expect(placeOnAir(slides('abd'), 0, slides('cabd'))).toBe(1)
})
