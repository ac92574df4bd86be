import { QUICK } from '#ui/controls/double-click'

/** Pixels within which a second click belongs to the first. */
const NEAR = 24

/** What a click is meant for, also when it was drawn anew since. */
function nameOf(target: Element): string {
  const control = target.closest<HTMLElement>('button, .check')
  return `${target.closest<HTMLElement>('[data-id]')?.dataset.id} ${control?.id || control?.title}`
}

/**
 * Many people double-click everything. Where the first click has brought something else under the hand,
 * the second is not meant for that: it would remove another entry, or show the hall another slide.
 */
export function refuseStrays(root: HTMLElement): void {
  let last = { name: '', at: 0, x: 0, y: 0 }
  // The first one may have closed a dialog, which is no part of the root.
  document.addEventListener(
    'click',
    (event) => {
      // Keys click, too, and a drag that ends where it began.
      if (!event.isTrusted || event.detail === 0) return
      const { clientX: x, clientY: y, timeStamp: at } = event
      const name = nameOf(event.target as Element)
      const isSecond = at - last.at < QUICK && Math.hypot(x - last.x, y - last.y) < NEAR
      if (isSecond && name !== last.name && root.contains(event.target as Element)) {
        event.stopPropagation()
        // Boxes tick by themselves.
        event.preventDefault()
      }
      last = { name: isSecond ? last.name : name, at, x, y }
    },
    true,
  )
}
