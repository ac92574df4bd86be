/*
 * Runs `changeTextTheme` on one plain theme, altered by each row, and checks just the fields that
 * the row names.
 */
import { expect, test } from 'vitest'
import { changeTextTheme } from './change-text-theme'
import type { WorshipTheme } from './text-theme'

const theme: WorshipTheme = { id: 'a', name: 'A', marginX: 8, boxStyle: 'none', boxOp: 0, boxBorderW: 0 }

test.each<[Partial<WorshipTheme>, Partial<WorshipTheme>, Partial<WorshipTheme>]>([
  [{}, { marginLeft: 41 }, { marginLeft: 41, marginX: 25 }],
  [{ marginLeft: 2, marginRight: 20 }, { textColor: '#ff0000' }, { marginX: 8 }],
  [{}, { boxStyle: 'fit' }, { boxOp: 0.78 }],
  [{ boxBorderW: 0.5 }, { boxStyle: 'fit' }, { boxOp: 0 }],
  [{ boxStyle: 'lines_fit' }, { boxStyle: 'fit' }, { boxOp: 0 }],
  [{}, { name: '' }, { name: 'Estilo' }],
])('%j changed by %j has %j', (before, changes, after) => {
  expect(changeTextTheme({ ...theme, ...before }, changes)).toMatchObject(after)
})
