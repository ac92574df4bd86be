/*
 * Checks the order after moves down, up, onto itself and to a missing target.
 */
import { expect, test } from 'vitest'
import { movedBy, movedTo } from './lists'

const list = [...'abcd'].map((id) => ({ id }))
const ids = (entries: typeof list) => entries.map(({ id }) => id).join('')

test.each([
  ['a', 'd', 'bcda'],
  ['d', 'a', 'dabc'],
  ['a', 'c', 'bcad'],
  ['b', 'b', 'abcd'],
  ['b', 'gone', 'abcd'],
])('%s moved to %s gives %s', (id, target, order) => {
  expect(ids(movedTo(list, id, target))).toBe(order)
})

test('an entry stays at either end', () => {
  expect(ids(movedBy(list, 'b', -1))).toBe('bacd')
  // `toBe` asks for the very same list: a move past either end makes no copy.
  expect(movedBy(list, 'a', -1)).toBe(list)
  expect(movedBy(list, 'd', 1)).toBe(list)
})
