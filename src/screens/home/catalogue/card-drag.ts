/*
 * Sorts cards by drag and drop. One drag lives in the three variables below: pointerdown notes
 * where it began, dragstart takes the card, dragover picks the target, and drop passes both ids
 * on. Whatever way it ends, dragend clears up.
 */
import { moveCatalogPresetInVisibleList } from '#library/scenes/library'
import { clickOn } from './card-keys'

const cardOf = ({ target }: Event) => (target as Element).closest<HTMLElement>('.preset-card[data-pcard-id]')

/** Lets the cards of a grid be sorted by dragging one onto another. */
export function sortByDragging(grid: HTMLElement): void {
  let dragged: HTMLElement | null = null
  let target: HTMLElement | null = null
  let isControlPressed = false

  const aimAt = (card: HTMLElement | null) => {
    target?.classList.remove('drag-over-card')
    target = card
    target?.classList.add('drag-over-card')
  }
  const end = () => {
    dragged?.classList.remove('dragging-card')
    dragged = null
    aimAt(null)
  }

  grid.addEventListener('pointerdown', (event) => {
    // Remembered at the press, because dragstart is aimed at the draggable card and no longer
    // tells which button was under the pointer.
    isControlPressed = (event.target as Element).closest('button, select') !== null
  })
  grid.addEventListener('dragstart', (event) => {
    const card = cardOf(event)
    if (!card || isControlPressed || !event.dataTransfer) {
      event.preventDefault()
      return
    }
    dragged = card
    dragged.classList.add('dragging-card')
    event.dataTransfer.effectAllowed = 'move'
    event.dataTransfer.setData('text/plain', dragged.dataset.pcardId ?? '')
  })
  grid.addEventListener('dragover', (event) => {
    const card = dragged && cardOf(event)
    // The dragged card is no target for itself, but dropping on it is still allowed by the line
    // below.
    aimAt(card === dragged ? null : card)
    if (card) event.preventDefault()
  })
  grid.addEventListener('dragleave', ({ relatedTarget }) => {
    if (!grid.contains(relatedTarget as Node | null)) aimAt(null)
  })
  grid.addEventListener('drop', (event) => {
    event.preventDefault()
    // A drop on the card itself leaves the drag standing, so that dragend can turn it into a
    // click; after a real move, end() has cleared it and no click follows.
    if (!dragged || !target) return
    moveCatalogPresetInVisibleList(dragged.dataset.pcardId ?? '', target.dataset.pcardId ?? '')
    end()
  })
  grid.addEventListener('dragend', (event) => {
    // A hand in a hurry moves while it clicks. Four pixels are a drag already, and one too short to be dropped.
    if (dragged?.contains(document.elementFromPoint(event.clientX, event.clientY))) clickOn(dragged, event)
    end()
  })
}
