/** A card grid on which a rubber band selects. */
export interface LassoGrid extends HTMLElement {
  _hasWinLasso?: boolean
  /** While it is set, the click that ends a drag must not act on the card under the pointer. */
  _suppressNextClickFromLasso?: boolean
}

interface Point {
  x: number
  y: number
}

const DRAG_STARTS_AFTER = 7

const band = (() => {
  let element: HTMLElement | undefined
  return () => {
    if (!element) {
      element = document.createElement('div')
      element.id = 'zolvaWinLassoBox'
      element.className = 'win-lasso-rect'
      element.hidden = true
      document.body.append(element)
    }
    return element
  }
})()

const addsToSelection = (event: MouseEvent) => event.shiftKey || event.ctrlKey || event.metaKey

/** Presses that belong to a control, or to a card that can be dragged. */
function isTaken(event: MouseEvent): boolean {
  const target = event.target as Element
  if (target.matches('button, select, option, input, label')) return true
  const inside = target.closest(
    'button, select, option, input, label, .card-actions, .drag-grip-handle, [draggable="true"]',
  )
  return inside !== null && !addsToSelection(event)
}

/** Lets the operator draw a band over the cards of a grid; `selectedSet` is the caller's and is changed in place. */
export function attachWindowsLassoSelection(
  gridEl: LassoGrid | null,
  cardSelector: string,
  idAttr: string,
  selectedSet: Set<string>,
  onSelectionChanged?: () => void,
): void {
  if (!gridEl || gridEl._hasWinLasso) return
  gridEl._hasWinLasso = true

  let start: Point | undefined
  let isDragging = false
  let earlier = new Set<string>()

  gridEl.addEventListener('mousedown', (event) => {
    if (event.button !== 0 || isTaken(event)) return
    start = { x: event.clientX, y: event.clientY }
    isDragging = false
    earlier = addsToSelection(event) ? new Set(selectedSet) : new Set()
  })

  // A card that is dragged away would take the mouse with it, and the band would never end.
  gridEl.addEventListener(
    'dragstart',
    (event) => {
      if (!start) return
      event.preventDefault()
      event.stopPropagation()
    },
    true,
  )

  const end = () => {
    if (isDragging) {
      band().hidden = true
      setTimeout(() => {
        gridEl._suppressNextClickFromLasso = false
      }, 60)
    }
    start = undefined
    isDragging = false
  }

  window.addEventListener('mousemove', (event) => {
    if (!start) return
    // It was let go where this window didn't see it.
    if (event.buttons === 0) {
      end()
      return
    }
    if (!isDragging) {
      if (Math.hypot(event.clientX - start.x, event.clientY - start.y) <= DRAG_STARTS_AFTER) return
      isDragging = true
      gridEl._suppressNextClickFromLasso = true
    }
    const box = new DOMRect(
      Math.min(start.x, event.clientX),
      Math.min(start.y, event.clientY),
      Math.abs(event.clientX - start.x),
      Math.abs(event.clientY - start.y),
    )
    showBand(box)
    select(box)
    onSelectionChanged?.()
  })

  window.addEventListener('mouseup', end)

  function select(box: DOMRect): void {
    // Cards that are scrolled out of the grid lie under whatever stands above and below it.
    const grid = gridEl?.getBoundingClientRect() ?? box
    selectedSet.clear()
    for (const id of earlier) selectedSet.add(id)
    for (const card of gridEl?.querySelectorAll(cardSelector) ?? []) {
      const id = card.getAttribute(idAttr)
      if (!id) continue
      const place = card.getBoundingClientRect()
      if (meet(box, place) && meet(grid, place)) selectedSet.add(id)
      card.classList.toggle('selected', selectedSet.has(id))
    }
  }
}

function showBand(box: DOMRect): void {
  const element = band()
  Object.assign(element.style, {
    left: `${box.x}px`,
    top: `${box.y}px`,
    width: `${box.width}px`,
    height: `${box.height}px`,
  })
  element.hidden = false
}

const meet = (a: DOMRect, b: DOMRect): boolean =>
  a.left <= b.right && a.right >= b.left && a.top <= b.bottom && a.bottom >= b.top
