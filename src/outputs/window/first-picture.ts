import { isCovered } from '#program/covered'
import type { OnAir } from './follow-console'
import { isAwaited } from './media-on-air'

/** Milliseconds in which the console tells of the film or slide that lies over the scene. */
const SOON = 50
/** What never loads must not keep the hall dark. */
const LONGEST_WAIT = 3000
/** A window that opens on a busy machine may stand still for longer than it is to wait. */
const LONGEST_STEP = 50

/** A logo that is a video covers nothing until it has loaded. */
const isComplete = ({ live, media }: Readonly<OnAir>): boolean =>
  !isAwaited(media) && (!live.isLogoMode || isCovered(live))

/** Tells with each frame whether a window that opened has all of its first picture. Until then it stays dark: the bare scene would flash up. */
export function awaitFirstPicture(onAir: Readonly<OnAir>): (elapsed: number) => boolean {
  let waited = 0
  let isThere = false
  return (elapsed) => {
    if (!isThere && onAir.isTold) {
      waited += Math.min(elapsed, LONGEST_STEP)
      isThere = waited > LONGEST_WAIT || (waited > SOON && isComplete(onAir))
    }
    return isThere
  }
}
