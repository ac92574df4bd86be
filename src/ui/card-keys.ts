import { arrowsPassCards } from '#control/live-keys'
import { clickOn } from './answer-clicks'
import { columnsOf } from './cards-in-sight'

/** In a list there is nothing beside a row: these keys mean something else there. */
const beside = (step: number) => (grid: HTMLElement) => (columnsOf(grid) === 1 ? 0 : step)

const steps: Record<string, (grid: HTMLElement) => number> = {
  ArrowLeft: beside(-1),
  ArrowRight: beside(1),
  ArrowUp: (grid) => -columnsOf(grid),
  ArrowDown: columnsOf,
}

/** Arrow keys go from card to card, or only up and down; Enter is a click, and pressed twice a double click. */
export function walkByKeys(
  grid: HTMLElement,
  items: () => readonly { id: string }[],
  focusCard: (id: string) => void,
  onlyUpAndDown = false,
): void {
  grid.addEventListener('keydown', (event) => {
    const card = event.target as HTMLElement
    const isLeftOut = (onlyUpAndDown || arrowsPassCards()) && ['ArrowLeft', 'ArrowRight'].includes(event.key)
    const step = isLeftOut ? 0 : steps[event.key]?.(grid)
    if (card.parentElement !== grid || (!step && event.key !== 'Enter')) return
    event.preventDefault()
    if (step) {
      const all = items()
      const next = all[all.findIndex(({ id }) => id === card.dataset.id) + step]
      if (next) focusCard(next.id)
    } else if (!event.repeat) {
      clickOn(card, event)
    }
  })
}
