/*
 * Pins which slide stays shown after an edit: each row has the slides before, the index shown, the
 * slides after, and the index expected.
 */
import { expect, test } from 'vitest'
import { placeAfterEdit } from './place-after-edit'

/**
 * A string makes a slide of each letter, an array one of each text, for rows that need several
 * words in a slide.
 */
const slides = (texts: string | string[]) =>
  [...texts].map((text) => ({ tag: '', text, isBlank: text === ' ', metaTags: {} }))

// In the row cut in two, four words come before "e f", and the fifth slide is the first to go
// beyond them: index 4.
test.each<[string, string | string[], number, string | string[], number]>([
  ['another one changes', 'abcd', 2, 'aXcd', 2],
  ['it changes itself', 'abcd', 2, 'abXd', 2],
  ['it changes itself, and the same chorus comes again', 'acbc', 1, 'aCbc', 1],
  ['one comes before it', 'abcd', 2, 'abXcd', 3],
  ['one goes before it', 'abcd', 2, 'acd', 1],
  ['it goes', 'abcd', 2, 'abd', 2],
  ['the last one goes', 'abcd', 3, 'ab', 1],
  ['one comes before the second chorus', 'acbcd', 3, 'Xacbcd', 4],
  ['it is moved', 'abcd', 2, 'cabd', 0],
  ['it is joined with the one before it', 'abcd', 1, 'Xcd', 0],
  ['others before it are cut in two', ['a b', 'c d', 'e f'], 2, ['a', 'b', 'c', 'd', 'e', 'f'], 4],
  ['all go', 'ab', 1, '', 0],
  ['there were none', '', 0, 'ab', 0],
])('%s: %j at %d is %j at %d', (_, before, index, after, place) => {
  expect(placeAfterEdit(slides(before), index, slides(after))).toBe(place)
})
