/*
 * Checks that keepMarksApart leaves 0.02 between the marks by shifting the one that was moved, or
 * Out when none is named.
 */
import { expect, test } from 'vitest'
import { keepMarksApart } from './trim-marks'

// In at 0.01 would have to go to -0.01 and stops at 0, so at the edge the gap may be smaller.
test.each([
  [0.5, 0.4, 'trimIn', 0.38, 0.4],
  [0.5, 0.4, 'trimOut', 0.5, 0.52],
  [0.5, 0.51, undefined, 0.5, 0.52],
  [0.01, 0.01, 'trimIn', 0, 0.01],
  [0.95, 1, 'trimIn', 0.95, 1],
] as const)('In at %d and Out at %d with %s moved', (trimIn, trimOut, moved, from, to) => {
  const marks = keepMarksApart({ trimIn, trimOut }, moved)
  // Sums such as 0.5 + 0.02 are floats, so the marks are compared by closeness.
  expect([marks.trimIn, marks.trimOut]).toEqual([expect.closeTo(from), expect.closeTo(to)])
})
