import type { LassoGrid } from '#ui/dialogs/lasso'
import { clickOn, isOnControl, itemAt } from './answer-clicks'

/** A hand in a hurry moves while it clicks: fewer pixels are no drag. */
const SHORTEST = 24

const isMovable = (item: HTMLElement | null) => item !== null && item.getAttribute('draggable') !== 'false'

/** The click that ends a drag is meant for no card. */
function ignoreClick(list: LassoGrid): void {
  list._suppressNextClickFromLasso = true
  setTimeout(() => {
    list._suppressNextClickFromLasso = false
  })
}

/**
 * Lets the cards or rows of a list be sorted by dragging one onto another. The browser's own drags
 * begin after four pixels and swallow what is clicked while they end.
 */
export function sortByDragging(
  list: LassoGrid,
  move: (id: string, targetId: string) => void,
  dropBeside?: (id: string, place: Element) => void,
): void {
  list.addEventListener('dragstart', (event) => event.preventDefault())

  list.addEventListener('pointerdown', (start) => {
    const dragged = itemAt(start)
    // With one of these keys held, a band selects.
    const selects = start.shiftKey || start.ctrlKey || start.metaKey
    if (!dragged || !isMovable(dragged) || start.button !== 0 || selects || isOnControl(start)) return

    const listening = new AbortController()
    const { signal } = listening
    let target: HTMLElement | null = null
    const isFar = ({ clientX, clientY }: MouseEvent) =>
      Math.hypot(clientX - start.clientX, clientY - start.clientY) > SHORTEST
    const under = (event: Event) => (list.contains(event.target as Node) ? itemAt(event) : null)
    const aimAt = (item: HTMLElement | null) => {
      target?.classList.remove('drag-over-card')
      target = item
      target?.classList.add('drag-over-card')
    }

    /** Answers the card it was aimed at. */
    const letGo = () => {
      listening.abort()
      dragged.classList.remove('dragging-card')
      const to = target?.dataset.id
      aimAt(null)
      return to
    }

    const follow = (event: PointerEvent) => {
      // Another window has seen the button let go: the next click would move the card.
      if (event.buttons === 0) {
        letGo()
        return
      }
      const item = under(event)
      dragged.classList.toggle('dragging-card', isFar(event))
      aimAt(isFar(event) && item !== dragged && isMovable(item) ? item : null)
      target?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
    }
    const end = (event: PointerEvent) => {
      const to = letGo()
      if (event.type === 'pointercancel' || under(event) === dragged) return
      if (to) move(dragged.dataset.id ?? '', to)
      else if (!list.contains(event.target as Node)) dropBeside?.(dragged.dataset.id ?? '', event.target as Element)
      else if (!isFar(event)) clickOn(dragged, event)
      ignoreClick(list)
    }
    addEventListener('pointermove', follow, { signal })
    addEventListener('pointerup', end, { signal })
    addEventListener('pointercancel', end, { signal })
  })
}
