import { chance } from '#model/basics/chance'
import { actions } from './actions'
import { state } from './state'
import { showStatusHint } from './status-hint'

/**
 * Who asked for what happens now. Whoever carries it out hands it on, and what has to load keeps it until it is there.
 * Phones, the network, pads and cues come from outside; what follows by itself, such as an end action, nobody has pressed.
 */
export interface Press {
  readonly by: 'operator' | 'second console' | 'outside' | 'nobody'
  /** Milliseconds of the monotonic clock. On a busy machine that was a while ago. */
  readonly at: number
  /** Later presses have higher numbers. */
  readonly number: number
  /** Whether the hall was black by then, as far as they saw: a blackout that was pressed later stays. */
  readonly wasBlack: boolean
  /** Tells whoever pressed why it doesn't happen. */
  readonly refuse: (text: string) => void
}

let presses = 0

function press(
  by: Press['by'],
  refuse: Press['refuse'],
  { at, wasBlack } = { at: chance.monotonic(), wasBlack: state.isBlackout },
): Press {
  return { by, at, number: ++presses, wasBlack, refuse }
}

/** By the operator of this console, with a button or a key. */
export const pressedHere = (): Press => press('operator', (text) => void actions.showAlert?.(text))

/** Nobody stands before the dialog that would answer it. */
export const pressedOutside = (): Press => press('outside', showStatusHint)

export const pressedByNobody = (): Press => press('nobody', showStatusHint)

export const pressedInSecond = (refuse: Press['refuse'], then?: Pick<Press, 'at' | 'wasBlack'>): Press =>
  press('second console', refuse, then)

/** The number of the last press that wanted something for the air. */
let newest = 0

/** What still loads for the air must not come any more, unless it was pressed later. */
export function moveOn({ number }: Press): void {
  newest = Math.max(newest, number)
}

/** Whether something else was wanted on air since. */
export const hasMovedOn = ({ number }: Press): boolean => newest > number
