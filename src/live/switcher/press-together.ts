import { chance } from '#model/basics/chance'
import type { Actions } from '#state/actions'

/** Milliseconds in which nobody has seen and answered what the other operator did. */
const UNSEEN = 500

const toggles: readonly (keyof Actions)[] = ['toggleLogo', 'toggleBlackout']

let isOfSecond = false
let last = { action: '', isOfSecond, at: 0 }

/** Presses here what was pressed in the second console. */
export function pressForSecond(press: () => void): void {
  isOfSecond = true
  try {
    press()
  } finally {
    isOfSecond = false
  }
}

/** Both operators may press at once and mean the same: the later press would take back the first. */
export function isPressedAlready(action: keyof Actions): boolean {
  const at = chance.monotonic()
  const isSame = action === last.action && isOfSecond !== last.isOfSecond && at - last.at < UNSEEN
  if (isSame && toggles.includes(action)) return true
  last = { action, isOfSecond, at }
  return false
}
