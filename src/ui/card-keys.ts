import { clickOn } from './answer-clicks'
import { columnsOf } from './cards-in-sight'

const steps: Record<string, (grid: HTMLElement) => number> = {
  ArrowLeft: () => -1,
  ArrowRight: () => 1,
  ArrowUp: (grid) => -columnsOf(grid),
  ArrowDown: columnsOf,
}

/** Arrow keys go from card to card; Enter is a click, and pressed twice a double click. */
export function walkByKeys(
  grid: HTMLElement,
  items: () => readonly { id: string }[],
  focusCard: (id: string) => void,
): void {
  grid.addEventListener('keydown', (event) => {
    const card = event.target as HTMLElement
    const step = steps[event.key]
    if (card.parentElement !== grid || (!step && event.key !== 'Enter')) return
    event.preventDefault()
    if (step) {
      const all = items()
      const next = all[all.findIndex(({ id }) => id === card.dataset.id) + step(grid)]
      if (next) focusCard(next.id)
    } else if (!event.repeat) {
      clickOn(card, event)
    }
  })
}
