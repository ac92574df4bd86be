/*
 * Checks how a sparse theme is filled up and how a theme is found by its id. Each row puts its
 * fields into a bare record, normalizes it, then normalizes the result again: the values must fit,
 * the input must stay as it was, and a whole theme must come back as the same record.
 */
import { expect, test } from 'vitest'
import { DEFAULT_WORSHIP_THEMES } from './default-text-themes'
import { normalizeSingleWorshipTheme } from './normalize-text-theme'
import { getActiveWorshipTheme, type WorshipTheme } from './text-theme'

// The two box rows stand on either side of the limit: 0.25 is more than 0.02 and gives 'fit',
// while 0.02 itself is not and gives 'none'.
test.each<[what: string, fields: Partial<WorshipTheme>, expected: Partial<WorshipTheme>]>([
  [
    'one margin serves both sides',
    { marginX: 12 },
    { marginLeft: 12, marginRight: 12, marginTop: 8, marginBottom: 8, marginY: 0 },
  ],
  ['a box that is to be seen fits the text', { boxOp: 0.25 }, { boxStyle: 'fit' }],
  ['a box that is hardly there is none', { boxOp: 0.02 }, { boxStyle: 'none' }],
  ['a shadow without blur is off', { shadowBlur: 0 }, { shadowEnabled: false, shadowBlur: 0 }],
  ['a shadow of unknown blur is on', {}, { shadowEnabled: true, shadowBlur: undefined }],
  [
    '0 is a place but no size',
    { refSize: 0, refOffsetY: 0, boxRadius: 0 },
    { refSize: 25, refOffsetY: 0, boxRadius: 0 },
  ],
  ['empty texts count as missing', { folder: '', textColor2: '' }, { folder: 'General', textColor2: '#fbbf24' }],
  ['what draws has values of its own', {}, { font: undefined, mainSize: undefined, boxOp: undefined }],
])('%s', (_, fields, expected) => {
  const theme = { id: 'th_1', name: 'Mine', ...fields }
  // Cloned before the call, since a change made in place would show in `theme` itself and leave
  // nothing to compare with.
  const before = structuredClone(theme)
  const whole = normalizeSingleWorshipTheme(theme)
  expect({ ...expected, ...whole }).toEqual({ ...whole, ...expected })
  expect(theme).toEqual(before)
  expect(normalizeSingleWorshipTheme(whole)).toBe(whole)
})

test('the lower third comes without a shadow, and an unknown id gives the first theme', () => {
  expect(getActiveWorshipTheme(DEFAULT_WORSHIP_THEMES, 'th_zocalo_lower')).toMatchObject({
    shadowEnabled: false,
    shadowColor: '#000000',
    shadowOpacity: 0.9,
    shadowOffY: 4,
  })
  expect(getActiveWorshipTheme(DEFAULT_WORSHIP_THEMES, 'deleted')?.id).toBe('th_adoracion_ocean')
})
