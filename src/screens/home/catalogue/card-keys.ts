const shownCard = '.preset-card:not([hidden])'

const cardsOf = (grid: HTMLElement) => [...grid.querySelectorAll<HTMLElement>(shownCard)]

/** How many cards stand in a row. */
function columns(cards: readonly HTMLElement[]): number {
  const second = cards.findIndex((card) => card.offsetTop > (cards[0]?.offsetTop ?? 0))
  return second < 0 ? cards.length : second
}

const steps: Record<string, (cards: readonly HTMLElement[]) => number> = {
  ArrowLeft: () => -1,
  ArrowRight: () => 1,
  ArrowUp: (cards) => -columns(cards),
  ArrowDown: columns,
}

/** Tab reaches one card of a grid, and then its buttons: going through all of them would take hundreds of keys. */
export function keepOneReachable(grid: HTMLElement, card?: HTMLElement): void {
  const reachable = grid.querySelector<HTMLElement>('.preset-card[tabindex="0"]')
  const next = card ?? (reachable?.hidden ? null : reachable) ?? grid.querySelector<HTMLElement>(shownCard)
  if (next === reachable) return
  setReachable(reachable, -1)
  setReachable(next, 0)
}

function setReachable(card: HTMLElement | null, tabIndex: number): void {
  if (!card) return
  card.tabIndex = tabIndex
  for (const control of card.querySelectorAll<HTMLElement>('button, select')) control.tabIndex = tabIndex
}

/** What a click does, with the keys that were held. */
export const clickOn = (card: HTMLElement, { shiftKey, ctrlKey, metaKey }: MouseEvent | KeyboardEvent): void =>
  void card.dispatchEvent(new MouseEvent('click', { bubbles: true, shiftKey, ctrlKey, metaKey }))

/** Arrow keys go from card to card; Enter is a click, and pressed twice a double click. */
export function walkByKeys(grid: HTMLElement): void {
  grid.addEventListener('focusin', ({ target }) => {
    keepOneReachable(grid, (target as Element).closest<HTMLElement>('.preset-card') ?? undefined)
  })
  grid.addEventListener('keydown', (event) => {
    const card = event.target as HTMLElement
    if (!card.matches('.preset-card')) return
    const step = steps[event.key]
    if (step) {
      const cards = cardsOf(grid)
      cards[cards.indexOf(card) + step(cards)]?.focus()
    } else if (event.key === 'Enter') {
      clickOn(card, event)
    } else {
      return
    }
    event.preventDefault()
  })
}
