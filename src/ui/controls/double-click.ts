/** Milliseconds between clicks that belong together. */
export const QUICK = 500

/**
 * Counts quick clicks on the same thing: 1 is a click, 2 makes it a double click, and more is a hand that goes on.
 * The browser's own count begins anew whenever the hand moves, so that three clicks may be two double clicks to it.
 */
export function countQuickClicks(): (on: unknown, event: Event) => number {
  let last = { on: undefined as unknown, at: 0, count: 0 }
  return (on, { timeStamp: at }) => {
    const goesOn = on === last.on && at - last.at < QUICK
    last = { on, at, count: goesOn ? last.count + 1 : 1 }
    return last.count
  }
}
