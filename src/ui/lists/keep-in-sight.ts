import { on } from '#state/hub'

/**
 * Brings the slides with this mark into sight when others come into use, or when they are on show again;
 * at other times the operator may look elsewhere.
 */
export function keepInSight(root: HTMLElement, marked: string, inUse: () => string): void {
  let last = ''
  const follow = () => {
    const shown = root.checkVisibility() ? inUse() : ''
    if (shown && shown !== last) {
      for (const slide of root.querySelectorAll(marked)) slide.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
    }
    last = shown
  }
  // With the frame: asked at once, the browser would lay out the page in the middle of a click.
  on(['worship', 'view'], () => requestAnimationFrame(follow))
}
