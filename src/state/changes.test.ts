/*
 * Checks that a change taken from one window's list can be joined to a list that another window
 * has altered meanwhile, and that a change carries no more than it must. Most cases make a change
 * with `changeOf` and apply it with `join`.
 */
import { expect, test } from 'vitest'
import { type Change, changeOf, join } from './changes'

const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((id) => ({ id, name: id, layers: [{ id: 'l1', glow: 0 }] }))
const other = { ...b, layers: [{ id: 'l1', glow: 9 }] }

/** A window's list after its change and another window's, which it did not know. */
const joined = (was: unknown[], theirs: unknown[], ours: unknown[]) => {
  // The clone fails on anything that can't be cloned, such as a function, so a change has to be
  // plain data. No change leaves the other list as it is.
  const change = changeOf('songs', was, ours)
  return change ? join(theirs, structuredClone(change)) : theirs
}

test.each<[what: string, was: unknown[], is: unknown[]]>([
  ['a scene', [a, b, c], [a, other, c]],
  ['a new one', [a, b], [a, d, b]],
  ['a deletion', [a, b, c], [a, c]],
  ['another order', [a, b, c], [c, a, b]],
  ['the first one', [], [a]],
  ['the second of two that share an id', [a, a, b], [a, { ...a, name: 'x' }, b]],
  ['folders', ['Todos', 'Retiro'], ['Todos', 'Jóvenes']],
  ['nothing', [a, b], [a, { ...b }]],
])('%s gets into the list that was there, and beside what another window added', (_, was, is) => {
  expect(joined(was, was, is)).toEqual(is)
  // `arrayContaining` ignores order and extra entries: this proves that nothing is lost, while the
  // line above proves order and deletions.
  expect(joined(was, [...was, { id: 'theirs' }], is)).toEqual(expect.arrayContaining([...is, { id: 'theirs' }]))
})

test('one changed scene of a library is all that gets written', () => {
  const picture = { ...a, id: 'picture', pngDataUrl: 'A'.repeat(1e6) }
  const { was, is } = changeOf('presets', [a, picture, b], [a, picture, other]) as Change
  expect([was, is]).toEqual([[b], [other]])
  // A list stored as text is parsed before it is compared, so equal records give no change.
  expect(changeOf('presets', JSON.stringify([a, b]), [a, b])).toBeUndefined()
})

test('what can’t be stored is left out of its record', () => {
  const change = changeOf('bank', [a], [{ ...a, name: 'Clip', play: () => {} }])
  expect(change?.is).toEqual([{ ...a, name: 'Clip' }])
})
