/*
 * Runs clipTimes on one player and one pair of marks for each row and compares all six results at
 * once.
 */
import { expect, test } from 'vitest'
import { clipTimes } from './clip-times'

const trimmed = { trimIn: 0.2, trimOut: 0.6 }

// Marks are fractions: 0.2 and 0.6 of 10 seconds put In at 2 and Out at 6. At second 4, 2 of those
// 4 seconds have passed, hence 50.
test.each([
  ['in the middle of its marks', { currentTime: 4, duration: 10 }, trimmed, [2, 6, 4, 2, 2, 50]],
  ['before In', { currentTime: 1, duration: 10 }, trimmed, [2, 6, 4, 0, 5, 0]],
  ['after Out', { currentTime: 8, duration: 10 }, trimmed, [2, 6, 4, 6, 0, 100]],
  ['without marks', { currentTime: 4, duration: 10 }, {}, [0, 10, 10, 4, 6, 40]],
  ['of unknown length', { currentTime: 4, duration: Number.NaN }, trimmed, [0, 0, 0.1, 4, 0, 0]],
  ['of a camera', { currentTime: 4, duration: Number.POSITIVE_INFINITY }, {}, [0, 0, 0.1, 4, 0, 0]],
])('the times of a clip %s', (_, player, clip, times) => {
  // Object.values follows the order in which clipTimes builds its result, so moving a field there
  // shifts the columns of the table.
  const rounded = Object.values(clipTimes(player, clip)).map((value) => Math.round(value * 1000) / 1000)
  expect(rounded).toEqual(times)
})
