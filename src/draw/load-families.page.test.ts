/*
 * Checks the order in which loadTypeFamilies loads the fonts of the page, by looking at them when
 * the load counter first moves.
 */
import { expect, test, vi } from 'vitest'
import { loadsForAll } from './loads'
import { createSurface } from './surface'
import { loadTypeFamilies } from './type-families'

test('a family in which something is drawn already comes before the others', async () => {
  const { ctx } = createSurface(100, 30)
  // Drawing with a family that is not there yet sets its status to "loading", by which the loader
  // finds it.
  ctx.font = '20px Anton'
  ctx.fillText('Santo', 0, 20)
  const before = loadsForAll()
  const allLoaded = loadTypeFamilies()
  // Asks every millisecond, to look before the remaining families are loaded, too.
  await vi.waitUntil(() => loadsForAll() > before, { interval: 1, timeout: 10_000 })
  const loaded = [...document.fonts].filter(({ status }) => status === 'loaded')
  expect(loaded.map(({ family }) => family)).toContain('Anton')
  expect(loaded.length).toBeLessThan(document.fonts.size)
  await allLoaded
  expect([...document.fonts].every(({ status }) => status === 'loaded')).toBe(true)
})
