/*
 * Checks how column order, visibility and text size follow from a device's preferences.
 */
import { expect, test } from 'vitest'
import { adjustLocalFontSize, getOrderedAllColumns, getVisibleColumns, moveColumnOrder } from './view-prefs'

const columns = ['a', 'b', 'c'].map((id) => ({ id, name: id }))
const ids = (list: readonly { id: string }[]) => list.map(({ id }) => id).join('')
const prefs = { fontSizePx: 13, hiddenCols: ['b'], columnOrder: ['gone'] }

test('a column changes places with its neighbour, also with one that is hidden', () => {
  // The stored order names only a column that is gone, so the columns start as abc; a and the
  // hidden b then change places.
  const moved = moveColumnOrder(prefs, columns, 'a', 1)
  expect(ids(getOrderedAllColumns(columns, moved))).toBe('bac')
  expect(ids(getVisibleColumns(columns, moved))).toBe('ac')
  expect(ids(getVisibleColumns([...columns, { id: 'd', name: 'd' }], moved))).toBe('acd')
  expect(moveColumnOrder(prefs, columns, 'a', -1)).toBe(prefs)
})

test('a size from elsewhere comes within its bounds with the first step', () => {
  // 30 lies above the upper bound, so 29 and 31 both end at 22.
  expect(([-1, 1] as const).map((step) => adjustLocalFontSize({ ...prefs, fontSizePx: 30 }, step).fontSizePx)).toEqual([
    22, 22,
  ])
})
