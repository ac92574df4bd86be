import { chance } from '#model/basics/chance'
import { actions } from './actions'
import { showStatusHint } from './status-hint'

/**
 * Who asked for what happens now. Whoever carries it out hands it on, and what has to load keeps it until it is there.
 * Phones, the network, pads and cues come from outside; what follows by itself, such as an end action, nobody has pressed.
 */
export interface Press {
  readonly by: 'operator' | 'second console' | 'outside' | 'nobody'
  /** Milliseconds of the monotonic clock. On a busy machine that was a while ago. */
  readonly at: number
  /** Later presses have higher numbers, those of the second console by the order in which they are heard. */
  readonly number: number
  readonly isHeardLate: boolean
  /** Tells whoever pressed why it doesn't happen. */
  readonly refuse: (text: string) => void
}

let presses = 0

/** When the click or key happened that the page answers now: a busy one comes to it late. */
function pressedAt(): number {
  const { event } = globalThis
  return chance.monotonic() - (event instanceof UIEvent ? performance.now() - event.timeStamp : 0)
}

const press = (by: Press['by'], refuse: Press['refuse'], at = chance.monotonic()): Press => ({
  by,
  at,
  number: ++presses,
  isHeardLate: by === 'second console',
  refuse,
})

let known: Press | undefined

/** By the operator of this console, with a button or a key, unless it is known who pressed. */
export const pressedHere = (): Press =>
  known ?? press('operator', (text) => void actions.showAlert?.(text), pressedAt())

/** Does what this press asks for. Actions that are not told who pressed know it, too. */
export function askedBy(press: Press, act: () => void): void {
  const before = known
  known = press
  try {
    act()
  } finally {
    known = before
  }
}

/** Nobody stands before the dialog that would answer it. */
export const pressedOutside = (): Press => press('outside', showStatusHint)

export const pressedByNobody = (): Press => press('nobody', showStatusHint)

export const pressedInSecond = (refuse: Press['refuse'], then?: Pick<Press, 'at'>): Press =>
  press('second console', refuse, then?.at)

/** Both consoles have the same clock, but one hears of the other's presses late. */
function isLater(press: Press, other: Press): boolean {
  const areOfBoth = press.isHeardLate || other.isHeardLate
  return areOfBoth && press.at !== other.at ? press.at > other.at : press.number > other.number
}

/** Whether it may take back what the other one wanted. What nobody has pressed never takes back what somebody did. */
export const overrules = (press: Press, other: Press): boolean =>
  isLater(press, other) && (press.by !== 'nobody' || other.by === 'nobody')
