import { chance } from '#model/basics/chance'
import { type Actions, actions } from '#state/actions'
import type { Press } from '#state/press'

/** Milliseconds in which nobody has seen and answered what the other operator did. */
export const UNSEEN = 500

/** What a press turns round or moves on. */
const steps = [
  'toggleLogo',
  'toggleBlackout',
  'toggleOverlay',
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

let last = { press: '', isOfSecond: false, at: 0 }

/** Two operators who press at once mean the same: the later press would take back the first, or go one too far. */
export function isPressedAlready({ by, at }: Pick<Press, 'by' | 'at'>, press: string): boolean {
  const isOfSecond = by === 'second console'
  if (press === last.press && isOfSecond !== last.isOfSecond && Math.abs(at - last.at) < UNSEEN) return true
  last = { press, isOfSecond, at }
  return false
}

type Run = (...args: unknown[]) => unknown

const offered = actions as Partial<Record<string, Run>>

/** The steps as they are without the other operator. */
const alone: Partial<Record<string, Run>> = {}

const asText = (name: string, args: unknown[]) => [name, ...args.filter((arg) => typeof arg !== 'object')].join()

/** An action that is not told who pressed was pressed here. */
const whoPressed = ([press]: unknown[]) =>
  typeof press === 'object' ? (press as Press) : ({ by: 'operator', at: chance.monotonic() } as const)

/** In the main console, once all actions are offered. */
export function joinPresses(): void {
  for (const name of steps) {
    const run = offered[name]
    alone[name] = run
    if (run) offered[name] = (...args) => isPressedAlready(whoPressed(args), asText(name, args)) || run(...args)
  }
}

/** What the second console's operator pressed, unless the other one did so, too. */
export function pressForSecond(press: Press, name: string, args: unknown[]): void {
  const step = alone[name]
  if (!step) offered[name]?.(...args)
  else if (!isPressedAlready(press, asText(name, args))) step(...args)
}
