import { render, type TemplateResult } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { on, type Topic } from '#state/hub'
import { type Answers, answerClicks } from './answer-clicks'
import { walkByKeys } from './card-keys'
import { cardsInSight, type Sight, sightOf } from './cards-in-sight'
import { sortByDragging } from './sort-by-dragging'

interface CardGrid<Item> extends Answers {
  /** All there are, in their order. */
  items: () => readonly Item[]
  /** Draws one with `pictureCard`. */
  card: (item: Item) => TemplateResult
  /** What stands there when there is none. */
  empty: () => unknown
  /** Puts one beside another. */
  move: (id: string, targetId: string) => void
  /** Hears of a card that was dropped outside the grid. */
  dropBeside?: (id: string, place: Element) => void
  /** The id of the slide that is shown. A new one comes into sight, and the arrow keys to either side step it. */
  current?: () => string | undefined
}

/**
 * Shows any number of cards, and again when one of the topics is raised. Those in sight are drawn, the others keep
 * their room; all are equally high.
 */
export function cardGrid<Item extends { id: string }>(
  root: HTMLElement,
  topics: readonly Topic[],
  grid: CardGrid<Item>,
): void {
  /** Tab reaches this card alone, and then its buttons. It stays drawn wherever the grid is scrolled to. */
  let reachable = ''
  let cardHeight = 150

  function drawInSight(seen: Sight): void {
    const items = grid.items()
    const sight = cardsInSight(seen, items.length, cardHeight)
    if (!items.some(({ id }) => id === reachable)) reachable = items[sight.first]?.id ?? ''
    const drawn = [...items.entries()].filter(([index, { id }]) => sight.isDrawn(index) || id === reachable)
    const cards = repeat(
      drawn,
      ([, { id }]) => id,
      ([, item]) => grid.card(item),
    )

    const focused = document.activeElement as HTMLElement | null
    render(drawn.length > 0 ? cards : grid.empty(), root)
    // A card that was moved in the page has lost the keyboard.
    if (focused !== document.activeElement && root.contains(focused)) focused?.focus({ preventScroll: true })

    root.style.setProperty('--all-rows', `${sight.height}px`)
    for (const [position, [index]] of drawn.entries()) sight.place(root.children[position] as HTMLElement, index)
    markReachable()
  }

  function markReachable(): void {
    for (const card of root.querySelectorAll<HTMLElement>('[data-id]')) {
      const tabIndex = card.dataset.id === reachable ? 0 : -1
      if (card.tabIndex !== tabIndex) card.tabIndex = tabIndex
    }
  }

  /** Draws anew when the cards turn out higher or lower than the ones before. */
  function measure(): void {
    const measured = root.querySelector<HTMLElement>('[data-id]')?.offsetHeight || cardHeight
    if (measured === cardHeight) return
    cardHeight = measured
    draw()
  }

  function draw(): void {
    const sight = sightOf(root)
    // A hidden grid is drawn when it is shown.
    if (!sight) return
    drawInSight(sight)
    measure()
  }

  root.addEventListener('scroll', draw)
  new ResizeObserver(() => requestAnimationFrame(draw)).observe(root)
  root.addEventListener('focusin', ({ target }) => {
    reachable = (target as Element).closest<HTMLElement>('[data-id]')?.dataset.id ?? reachable
    markReachable()
  })
  const focusCard = (id: string) => {
    reachable = id
    draw()
    root.querySelector<HTMLElement>('[tabindex="0"]')?.focus()
  }
  let current = grid.current?.()
  function follow(sight: Sight | undefined): void {
    const now = grid.current?.()
    const isNew = now !== undefined && now !== current
    const isLeft = isNew && (document.activeElement as HTMLElement | null)?.dataset.id === current
    current = now
    if (isNew) reachable = now
    if (!sight) return
    // The focus goes along: Enter means what is current.
    if (isNew && isLeft) focusCard(now)
    else drawInSight(sight)
    // With the frame: asked at once, the browser would lay out the page in the middle of a click.
    requestAnimationFrame(() => {
      measure()
      if (isNew) root.querySelector('[tabindex="0"]')?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
    })
  }
  walkByKeys(root, grid.items, focusCard, grid.current !== undefined)
  answerClicks(root, grid)
  sortByDragging(root, grid.move, grid.dropBeside)
  on(topics, () => {
    const sight = sightOf(root)
    return () => follow(sight)
  })
  draw()
}
