import { QUICK } from '#ui/controls/double-click'

/**
 * A menu or dialog that closes leaves the second half of a double click to what lay below it, which may be the button
 * that shows the hall the next scene. So nothing can be pressed at this spot for a moment.
 */
export function coverSpot({ detail, clientX, clientY }: MouseEvent): void {
  // Keys click, too.
  if (detail === 0) return
  const cover = document.createElement('div')
  cover.className = 'spot-cover'
  cover.style.translate = `${clientX}px ${clientY}px`
  document.body.append(cover)
  setTimeout(() => cover.remove(), QUICK)
}
