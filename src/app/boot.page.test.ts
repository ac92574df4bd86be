/*
 * Checks the order of the start list without running a step: the names alone are taken out and
 * compared by their places.
 */
import { expect, test } from 'vitest'
import { bootSteps } from './boot'

const names = bootSteps.map(([name]) => name)

test.each([
  ['drawing', 'screens', 'thumbnails read the page'],
  ['actions', 'screens', 'a control may be used as soon as it shows'],
  ['drawing', 'what was on air', 'its pictures are loaded by the page'],
  ['what was on air', 'other windows', 'they hear of nothing else before'],
  ['screens', 'first scene', 'the monitors show what is prepared'],
  ['first scene', 'frame loop', 'the first frame shows the program'],
  ['machine load', 'frame loop', 'it measures whole frames'],
])('%s comes before %s: %s', (earlier, later) => {
  // Needed for the next line: a name that is gone has the place -1, which is less than any other.
  expect(names).toContain(earlier)
  expect(names.indexOf(earlier)).toBeLessThan(names.indexOf(later))
})

test('the frame loop starts last', () => {
  expect(names.at(-1)).toBe('frame loop')
})
