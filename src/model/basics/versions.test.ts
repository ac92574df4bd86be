/*
 * Checks compareSemver in both directions, since swapping the versions must turn the sign.
 */
import { expect, test } from 'vitest'
import { compareSemver } from './versions'

test.each([
  ['7.5', '7.5.0', 0],
  ['7.5.7', 'V7.5.7.0', 0],
  ['v7.5.10', '7.5.9', 1],
  ['7.5.7.1', '7.5.7', 1],
  ['7.6.7-beta', '7.6.8', -1],
  ['', '0.0.1', -1],
  [undefined, 'x.y', 0],
])('%s against %s: %d', (one, other, answer) => {
  expect(compareSemver(one, other)).toBe(answer)
  // toBe tells -0 from 0, so 0 is not negated.
  expect(compareSemver(other, one)).toBe(answer ? -answer : 0)
})
