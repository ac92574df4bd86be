/*
 * Checks shape counts for plain, nested and self-copying drawings, within a factor of ten.
 */
import { expect, test } from 'vitest'
import { shapesIn } from './bounded-drawing'

/**
 * Level 1 comes to 21: itself, ten uses and ten copied paths; level 7 to 22,222,221.
 */
const copies = (level: number) => `<g id="l${level}">${`<use href="#l${level - 1}"/>`.repeat(10)}</g>`

test.each([
  ['a few shapes', '<g><path/><path/></g>', 4],
  ['copies of copies', `<path id="l0"/>${[1, 2, 3, 4, 5, 6, 7].map(copies).join('')}`, 1e7],
  ['a copy of itself', '<g id="a"><use xlink:href="#a"/></g>', 3],
])('%s', (_, shapes, least) => {
  const count = shapesIn(`<svg>${shapes}</svg>`)
  expect(count).toBeGreaterThanOrEqual(least)
  expect(count).toBeLessThan(10 * least)
})
