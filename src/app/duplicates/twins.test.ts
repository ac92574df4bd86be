/*
 * Checks which names make a group and which contents would be lost.
 */
import { expect, test } from 'vitest'
import { findTwins, lostWith } from './twins'

/**
 * The slide gets an id made from that of the twin, a1 or b1, so copies differ in it and must still
 * count as equal.
 */
const twin = (id: string, name: string, text = '') => ({
  id,
  name,
  record: { id, title: name, slides: [{ id: `${id}1`, text }] },
})

test('capitals, accents and blanks make no other name; a number does', () => {
  // The two blank names form no group, and 'Canción 1' stays alone.
  const names = ['Canción', '', 'Río', ' cancion ', '  ', 'Canción 1', 'CANCIÓN', 'rio']
  const groups = findTwins(names.map((name, at) => twin(String(at), name)))
  expect(groups.map((group) => group.map(({ id }) => id))).toEqual([
    ['0', '3', '6'],
    ['2', '7'],
  ])
})

test('two songs may share a title and nothing else', () => {
  const [first, copy, other] = [twin('a', 'Luz', 'uno'), twin('b', 'luz', 'uno'), twin('c', 'Luz', 'dos')]
  expect(lostWith([copy, other], [first])).toEqual([other])
})
