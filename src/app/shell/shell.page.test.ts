/*
 * Mounts the whole shell once and checks layout, favourites and the test card warning on that one
 * page. The tests share its document and state, so each has to leave behind what the next one
 * expects. The stylesheet is imported because the first test measures real boxes.
 */
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { addOrToggleQuickFavoriteItem } from '#live/running-order/favourites'
import { setMaster } from '#live/screens/edit-screens'
import { element } from '#ui/frame/element'
import { toggleFavourites } from './favourites/favourites-bar'
import { mountShell } from './shell'

beforeAll(mountShell)

test('the views take the room of the favourites when those are folded away', () => {
  const bar = element('globalQuickFavoritesBar')
  // Ends with false, so the class set here by hand is gone when the next test expects an empty
  // className.
  for (const isFolded of [true, false]) {
    bar.classList.toggle('is-collapsed', isFolded)
    // With 0 digits the two may differ by less than half a pixel.
    expect(element('statusBar').getBoundingClientRect().bottom).toBeCloseTo(innerHeight, 0)
    expect(element('statusBar').offsetHeight).toBeLessThan(40)
  }
})

test('who pins what is pinned already sees where it is', async () => {
  const pin = () => addOrToggleQuickFavoriteItem({ kind: 'preset', refId: 'aurora', name: 'Aurora' })
  pin()
  toggleFavourites()
  // Same kind and refId as the first call: it has to unfold the bar and leave one entry, not two.
  pin()
  await expect.poll(() => element('globalQuickFavoritesBar').className).toBe('')
  expect(element('quickFavItemsStrip').children).toHaveLength(1)
})

test('every view tells that the hall sees a test card', async () => {
  setMaster({ showTestCard: true })
  await expect.poll(() => element('statusBar').textContent).toContain('carta de prueba')
  setMaster({ showTestCard: false })
  await expect.poll(() => element('statusBar').textContent).not.toContain('carta de prueba')
})
