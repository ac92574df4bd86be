import { post } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import { type Actions, actions } from '#state/actions'

/** Milliseconds in which nobody has seen and answered what the other operator did. */
const UNSEEN = 500

const toggles: readonly (keyof Actions)[] = ['toggleLogo', 'toggleBlackout']

let isOfSecond = false
let last = { action: '', isOfSecond, at: 0 }

/** Presses here what was pressed in the second console. */
export function pressForSecond<Result>(press: () => Result): Result {
  const before = isOfSecond
  isOfSecond = true
  try {
    return press()
  } finally {
    isOfSecond = before
  }
}

export const isPressedThere = (): boolean => isOfSecond

/** What is loaded goes on as pressed by whoever presses now. */
export const laterFromThere = <Found extends unknown[], Result>(
  work: (...found: Found) => Result,
): ((...found: Found) => Result) => (isOfSecond ? (...found) => pressForSecond(() => work(...found)) : work)

/** Tells why something does not happen: now or later, where it was pressed now. */
export const refusal = (): ((text: string) => void) =>
  isOfSecond ? (text) => post({ type: 'REFUSAL', text }) : (text) => void actions.showAlert?.(text)

/** Both operators may press at once and mean the same: the later press would take back the first. */
export function isPressedAlready(action: keyof Actions): boolean {
  const at = chance.monotonic()
  const isSame = action === last.action && isOfSecond !== last.isOfSecond && at - last.at < UNSEEN
  if (isSame && toggles.includes(action)) return true
  last = { action, isOfSecond, at }
  return false
}
