import { clamp } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import type { MediaClipSettings } from './media-records'

/** Where a clip stands between its In and Out marks, in seconds. */
interface ClipTimes {
  from: number
  to: number
  /** From In to Out, and never nothing. */
  length: number
  elapsed: number
  remaining: number
  /** 0 to 100. */
  progress: number
}

/** A length that is not known, as of a camera or a file that still loads, counts as 0. */
export const knownLength = (seconds: number): number => (Number.isFinite(seconds) ? seconds : 0)

export function clipTimes(
  player: Pick<HTMLMediaElement, 'currentTime' | 'duration'>,
  { trimIn = 0, trimOut = 1 }: Partial<Pick<MediaClipSettings, 'trimIn' | 'trimOut'>>,
): ClipTimes {
  const duration = knownLength(player.duration)
  const [from, to] = [trimIn * duration, trimOut * duration]
  const length = Math.max(0.1, to - from)
  const elapsed = Math.max(0, player.currentTime - from)
  return {
    from,
    to,
    length,
    elapsed,
    remaining: Math.max(0, to - player.currentTime),
    progress: duration ? clamp((elapsed / length) * 100, 0, 100) : 0,
  }
}

/** Where a player stood at a moment of the monotonic clock, which all windows share and which outlives them. */
export interface ClipClock {
  currentTime: number
  toldAt: number
  paused: boolean
  speed: number
}

/** Where that player is by now. */
export const timeByNow = ({ currentTime, toldAt, paused, speed }: Readonly<ClipClock>): number =>
  paused ? currentTime : currentTime + (Math.max(0, chance.monotonic() - toldAt) / 1000) * (speed || 1)

/** Where a loop is that ends at `to`, when it would have come to this second by now. */
export const timeInLoop = (seconds: number, to: number, length: number): number =>
  seconds - length * Math.max(0, Math.ceil((seconds - to) / length))
