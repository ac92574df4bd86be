/*
 * Checks how the texts of a plate shift when one of them gains or loses rows, and that undoing the
 * change restores the old places.
 */
import { expect, test } from 'vitest'
import { changeItem } from './plate-rows'

const above = { id: 'above', text: 'Hoy', size: 20, y: -60 }
const title = { id: 'title', text: 'Bienvenidos', size: 50, y: 0 }
const beside = { id: 'beside', text: '!', y: 0 }
const below = { id: 'below', isClock: true, y: 40 }
const items = [above, title, beside, below]

// A second row at size 50 adds 50 * 1.22 / 2 = 30.5, rounded to 31: -60 becomes -91 and 40 becomes
// 71. `beside` shares the title's middle and stays.
test.each([
  ['a second row', { text: 'Bienvenidos\na casa' }, [-91, 0, 0, 71]],
  ['a row that is begun', { text: 'Bienvenidos\n' }, [-60, 0, 0, 40]],
  ['larger letters', { size: 90 }, [-60, 0, 0, 40]],
  ['another place', { y: 90 }, [-60, 90, 0, 40]],
])('for %s the texts make room, and take it back', (_, changes, places) => {
  const changed = changeItem(items, title, changes)
  expect(changed.map(({ y }) => y)).toEqual(places)
  const [, now = title] = changed
  expect(changeItem(changed, now, title)).toEqual(items)
})

// Three rows of size 24 reach 29 beyond one row, leaving 14 of the 43 to each neighbour. That is
// less than their letters need (24.5 and 16.8), so neither is drawn in.
test('where rows stood across other texts, these stay when the rows go', () => {
  const times = { id: 'times', text: 'Sábado 19\nDomingo 10\nMiércoles 20', size: 24, y: 0 }
  const older = [{ id: 'title', text: 'Reuniones', size: 46, y: -43 }, times, { id: 'place', size: 24, y: 43 }]
  expect(changeItem(older, times, { text: 'Domingo 10' }).map(({ y }) => y)).toEqual([-43, 0, 43])
})
