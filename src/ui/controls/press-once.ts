import { countQuickClicks } from './double-click'

const countPresses = countQuickClicks()

/**
 * For buttons that turn what the hall sees into something else and back. Many people double-click everything,
 * and the second half would undo the first.
 */
export const pressOnce =
  (act: (event: Event) => void) =>
  (event: Event): void => {
    if (countPresses(event.currentTarget, event) === 1) act(event)
  }
