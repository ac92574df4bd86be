/*
 * Turns the browser's drag events on a list into one call of move with two ids, or into a click
 * when the hand hardly moved. A drag runs from dragstart over dragover, which picks the target, to
 * drop and then dragend. The variables in the closure carry it from one event to the next, and end
 * clears the dragged item and the target.
 */
import { clickOn, isOnControl, itemAt } from './answer-clicks'

/** A hand in a hurry moves while it clicks: so many pixels are no drag yet, though the browser takes four for one. */
const SHORTEST = 24

/** Lets the cards or rows of a list be sorted by dragging one onto another. */
export function sortByDragging(list: HTMLElement, move: (id: string, targetId: string) => void): void {
  // The press is remembered because dragstart is aimed at the draggable item, not at the control
  // under the pointer.
  let isControlPressed = false
  let start: DragEvent | undefined
  let dragged: HTMLElement | null = null
  let target: HTMLElement | null = null

  // Distance counts from where the drag started: 20 across and 10 down is about 22 pixels, still a
  // click.
  const isFar = ({ clientX, clientY }: DragEvent) =>
    start !== undefined && Math.hypot(clientX - start.clientX, clientY - start.clientY) > SHORTEST
  const aimAt = (item: HTMLElement | null) => {
    target?.classList.remove('drag-over-card')
    target = item
    target?.classList.add('drag-over-card')
  }
  const end = () => {
    dragged?.classList.remove('dragging-card')
    dragged = null
    aimAt(null)
  }

  list.addEventListener('pointerdown', (event) => {
    isControlPressed = isOnControl(event)
  })
  list.addEventListener('dragstart', (event) => {
    const item = itemAt(event)
    if (!item?.draggable || isControlPressed || !event.dataTransfer) {
      event.preventDefault()
      return
    }
    start = event
    dragged = item
    dragged.classList.add('dragging-card')
    event.dataTransfer.effectAllowed = 'move'
    event.dataTransfer.setData('text/plain', item.dataset.id ?? '')
  })
  list.addEventListener('dragover', (event) => {
    const item = dragged && itemAt(event)
    aimAt(item?.draggable && item !== dragged && isFar(event) ? item : null)
    // Without this the browser would refuse the drop.
    if (item) event.preventDefault()
  })
  list.addEventListener('dragleave', ({ relatedTarget }) => {
    // Passing between children of the list also fires dragleave, and must not drop the aim.
    if (!list.contains(relatedTarget as Node | null)) aimAt(null)
  })
  list.addEventListener('drop', (event) => {
    event.preventDefault()
    // With no target the dragged item stays set, so that dragend can still decide on a click.
    if (!dragged || !target) return
    move(dragged.dataset.id ?? '', target.dataset.id ?? '')
    end()
  })
  list.addEventListener('dragend', (event) => {
    const isOver = dragged?.contains(document.elementFromPoint(event.clientX, event.clientY))
    // After a finished drop nothing is dragged any more, so a move is not followed by a click.
    if (dragged && (isOver || !isFar(event))) clickOn(dragged, event)
    end()
  })
}
