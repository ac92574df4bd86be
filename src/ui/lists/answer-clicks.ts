import { countQuickClicks } from '#ui/controls/double-click'
import type { LassoGrid } from '#ui/dialogs/lasso'

/** What the cards of a grid do, or the rows of a list; each carries its id in `data-id`. */
export interface Answers {
  click: (id: string, event: MouseEvent) => void
  doubleClick: (id: string, event: MouseEvent) => void
  openMenu: (id: string, event: MouseEvent) => void
  clickBeside?: () => void
}

export const itemAt = ({ target }: Event) => (target as Element).closest<HTMLElement>('[data-id]')

/** What happens to a button or field on a card is not meant for the card. */
export const isOnControl = ({ target }: Event) => (target as Element).closest('button, select, input, label') !== null

/** What a click does, with the keys that were held. */
export const clickOn = (item: HTMLElement, { shiftKey, ctrlKey, metaKey }: MouseEvent | KeyboardEvent): void =>
  void item.dispatchEvent(new MouseEvent('click', { bubbles: true, shiftKey, ctrlKey, metaKey }))

/** The list listens, since the second click of a double click may meet a card that the first has drawn anew. */
export function answerClicks(list: LassoGrid, { click, doubleClick, openMenu, clickBeside }: Answers): void {
  const countClicks = countQuickClicks()
  list.addEventListener('click', (event) => {
    if (list._suppressNextClickFromLasso || isOnControl(event)) return
    const id = itemAt(event)?.dataset.id
    const count = countClicks(id, event)
    if (!id) return clickBeside?.()
    if (count <= 2) click(id, event)
    if (count === 2) doubleClick(id, event)
  })
  list.addEventListener('contextmenu', (event) => {
    const id = itemAt(event)?.dataset.id
    if (id) openMenu(id, event)
  })
}
