/** Milliseconds. */
const DOUBLE_CLICK = 400

let pressed: EventTarget | null = null
let pressedAt = 0

/**
 * For buttons that turn what the hall sees into something else and back. Many people double-click everything,
 * and the second half would undo the first.
 */
export const pressOnce =
  (act: () => void) =>
  ({ currentTarget, timeStamp }: Event): void => {
    if (currentTarget === pressed && timeStamp - pressedAt < DOUBLE_CLICK) return
    pressed = currentTarget
    pressedAt = timeStamp
    act()
  }
