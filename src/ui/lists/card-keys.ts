import { arrowsPassCards } from '#control/keys/live-keys'
import { clamp } from '#model/basics/arithmetic'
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

const cardsOnPage = (grid: HTMLElement) =>
  columnsOf(grid) * Math.max(1, Math.floor(grid.clientHeight / (grid.firstElementChild?.clientHeight || 1)))

/** They stop at the first and the last card. If they only scrolled, Enter would answer for a card out of sight. */
const leaps: typeof steps = {
  Home: () => -Infinity,
  End: () => Infinity,
  PageUp: (grid) => -cardsOnPage(grid),
  PageDown: cardsOnPage,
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
    const leap = leaps[event.key]?.(grid)
    const step = isLeftOut ? 0 : (leap ?? steps[event.key]?.(grid))
    if (card.parentElement !== grid || (!step && event.key !== 'Enter')) return
    event.preventDefault()
    if (step) {
      const all = items()
      const index = all.findIndex(({ id }) => id === card.dataset.id) + step
      const next = all[leap ? clamp(index, 0, all.length - 1) : index]
      if (next) focusCard(next.id)
    } else if (!event.repeat) {
      clickOn(card, event)
    }
  })
}
