/*
 * Checks that capitals, accents and outer spaces don't count, and that an empty search fits even
 * without texts.
 */
import { expect, test } from 'vitest'
import { finder } from './finder'

test.each([
  ['adoracion', ['Noche de Adoración'], true],
  [' ADORACIÓN ', [undefined, 'adoracio\u0301n'], true],
  ['nino', ['Niños'], true],
  ['alabanza', ['Adoración', ''], false],
  [' ', [], true],
])('"%s" in %j: %s', (typed, texts, isFound) => {
  expect(finder(typed)(...texts)).toBe(isFound)
})
