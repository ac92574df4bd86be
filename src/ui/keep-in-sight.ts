import { on } from '#state/hub'

/**
 * Brings the slides with this mark into sight when others come into use, or when they are on show again;
 * at other times the operator may look elsewhere.
 */
export function keepInSight(root: HTMLElement, marked: string, inUse: () => string): void {
  let last = ''
  on(['worship', 'view'], () => {
    if (!root.checkVisibility()) last = ''
    else if (last !== inUse()) {
      last = inUse()
      requestAnimationFrame(() => {
        for (const slide of root.querySelectorAll(marked))
          slide.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
      })
    }
  })
}
