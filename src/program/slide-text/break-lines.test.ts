/*
 * Checks how cutAlike breaks a line, with each character one wide and room for 25, so that the
 * widths can be counted by hand.
 */
import { expect, test } from 'vitest'
import { cutAlike } from './break-lines'

test.each([
  [
    'no word is left alone',
    'Hoy alabo la misericordia del Cordero que me dio libertad para siempre amén',
    ['Hoy alabo la misericordia', 'del Cordero que', 'me dio libertad', 'para siempre amén'],
  ],
  ['a word that is too wide stands for itself', `y ${'a'.repeat(30)} y`, ['y', 'a'.repeat(30), 'y']],
])('a broken line: %s', (_, line, parts) => {
  expect(cutAlike(line, ({ length }) => length, 25)).toEqual(parts)
})
