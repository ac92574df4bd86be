/*
 * Checks which text styles stylesInPack finds in different shapes, and which ids asNewStyles gives
 * them beside those present. Unlike stream presets, a shape without a list gives an empty result
 * here and throws nothing.
 */
import { expect, test } from 'vitest'
import type { WorshipTheme } from '#model/songs/text-theme'
import { asNewStyles, stylesInPack, textStylesPack } from './text-styles'

const a = { id: 'a', name: 'A', font: 'Syne' }
const b = { id: 'b', name: 'B', font: 'Lora' }

test.each<[string, unknown, unknown[]]>([
  ['a bare list', [a, b], [a, b]],
  ['a pack', { type: 'any', styles: [a], worshipThemes: [b] }, [a]],
  ['a library', { worshipThemes: [b] }, [b]],
  ['a style alone', a, [a]],
  ['a list with other things', [a, 3, null, 'b', [b], { id: 'song', title: 'Sol' }], [a]],
  ['settings of something else', { id: 'x', streamPresets: [a] }, []],
  ['no list', { styles: 5 }, []],
  ['a number', 3, []],
])('%s is read', (_what, pack, styles) => {
  expect(stylesInPack(pack)).toEqual(styles)
})

test('an exported style comes back beside the one that is there', async () => {
  const pack = JSON.parse(await textStylesPack([a]).text())
  const added = asNewStyles([...stylesInPack(pack), b, b, { name: 'C', font: 'Syne' } as WorshipTheme], [a])
  expect(added.map(({ name }) => name)).toEqual(['A', 'B', 'B', 'C'])
  // Made ids end in a stamp and a random number, which are cut off. 'a' is taken by the present
  // style; the first b keeps its id and thereby takes it from the second.
  expect(added.map(({ id }) => id.replace(/_\d+_\d+$/, ''))).toEqual(['th_imp', 'b', 'th_imp', 'th_imp'])
  expect(new Set(added.map(({ id }) => id)).size).toBe(4)
  expect(added[0]).toMatchObject({ folder: 'General', font: 'Syne', boxStyle: 'none' })
})
