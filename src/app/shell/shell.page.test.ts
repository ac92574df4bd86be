import '#styles/console.css'
import { expect, test } from 'vitest'
import { element } from '#ui/element'
import { mountShell } from './shell'

test('the views take the room of the favourites when those are folded away', () => {
  mountShell()
  const bar = element('globalQuickFavoritesBar')
  for (const isFolded of [true, false]) {
    bar.classList.toggle('is-collapsed', isFolded)
    expect(element('statusBar').getBoundingClientRect().bottom).toBeCloseTo(innerHeight, 0)
    expect(element('statusBar').offsetHeight).toBeLessThan(40)
  }
})
