import { post } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import { type Actions, actions } from '#state/actions'

/** Milliseconds in which nobody has seen and answered what the other operator did. */
const UNSEEN = 500

/** What a press turns round or moves on. */
const steps = [
  'toggleLogo',
  'toggleBlackout',
  'stepWorshipSlide',
  'toggleHideMainLyrics',
  'pauseCountdown',
  'playOrPauseProgramVideo',
  'switchProgramVideoSound',
  'switchProgramVideoLoop',
  'playOrPauseProgramAudio',
  'switchProgramAudioLoop',
  'stepCarousel',
  'stepPresentationSlide',
  'playOrPauseStageTimer',
  'playOrPauseRundown',
  'stepRundown',
] as const satisfies (keyof Actions)[]

/** When the second console's operator pressed what runs now. On a busy machine that was a while ago. */
let pressedThere: number | undefined
let last = { press: '', isOfSecond: false, at: 0 }

/** Presses here what was pressed in the second console. */
export function pressForSecond<Result>(press: () => Result, at = chance.wallClock()): Result {
  const before = pressedThere
  pressedThere = at
  try {
    return press()
  } finally {
    pressedThere = before
  }
}

export const isPressedThere = (): boolean => pressedThere !== undefined

/** What is loaded goes on as pressed by whoever presses now. */
export const laterFromThere = <Found extends unknown[], Result>(
  work: (...found: Found) => Result,
): ((...found: Found) => Result) => (isPressedThere() ? (...found) => pressForSecond(() => work(...found)) : work)

/** Tells why something does not happen: now or later, where it was pressed now. */
export const refusal = (): ((text: string) => void) =>
  isPressedThere() ? (text) => post({ type: 'REFUSAL', text }) : (text) => void actions.showAlert?.(text)

/** Two operators who press at once mean the same: the later press would take back the first, or go one too far. */
export function isPressedAlready(press: string): boolean {
  const isOfSecond = isPressedThere()
  const at = pressedThere ?? chance.wallClock()
  if (press === last.press && isOfSecond !== last.isOfSecond && Math.abs(at - last.at) < UNSEEN) return true
  last = { press, isOfSecond, at }
  return false
}

/** In the main console, once all actions are offered. */
export function joinPresses(): void {
  const offered = actions as Partial<Record<keyof Actions, (...args: unknown[]) => unknown>>
  for (const name of steps) {
    const press = offered[name]
    if (press) offered[name] = (...args) => isPressedAlready([name, ...args].join()) || press(...args)
  }
}
