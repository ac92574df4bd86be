import { post } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import { type Actions, actions } from '#state/actions'

/** Milliseconds in which nobody has seen and answered what the other operator did. */
const UNSEEN = 500

/** What a press turns round or moves on. */
const steps = [
  'toggleLogo',
  'toggleBlackout',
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

let isOfSecond = false
let last = { press: '', isOfSecond, at: 0 }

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

/** Two operators who press at once mean the same: the later press would take back the first, or go one too far. */
function isPressedAlready(press: string): boolean {
  const at = chance.monotonic()
  if (press === last.press && isOfSecond !== last.isOfSecond && at - last.at < UNSEEN) return true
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
