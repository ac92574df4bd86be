import { towards } from '#model/arithmetic'
import { type NoticeKey, type NoticeMotions, type Notices, noticeKeys } from '#model/notice-records'
import type { ShownState } from '#model/shown-state'

const SHORTEST = 120

/** Moves every notice on by so many milliseconds, into the picture or out of it. */
export function stepNotices(live: Readonly<ShownState>, dt: number): void {
  const { mainNoticesState: notices, noticesAnimDurationMs, noticeMotions } = live
  const step = dt / Math.max(SHORTEST, notices.animDurationMs || noticesAnimDurationMs || 520)
  for (const key of noticeKeys) stepNotice(noticeMotions, notices, key, step)
}

function stepNotice<Key extends NoticeKey>(motions: NoticeMotions, notices: Notices, key: Key, step: number): void {
  const motion: NoticeMotions[Key] = motions[key]
  const notice = notices[key]
  if (notice.visible) motion.last = notice
  motion.progress = towards(motion.progress, notice.visible ? 1 : 0, step)
}

/** A notice in this frame. */
export interface MovingNotice<Key extends NoticeKey> {
  notice: Notices[Key]
  /** 0 outside the picture, 1 at rest: it comes in fast and lands softly. */
  arrived: number
}

/** Nothing when the notice is out of the picture. A settled one stands in its place already. */
export function movingNotice<Key extends NoticeKey>(
  { mainNoticesState, noticeMotions }: Readonly<ShownState>,
  key: Key,
  isSettled: boolean,
): MovingNotice<Key> | undefined {
  const notice: Notices[Key] = mainNoticesState[key]
  const { progress, last }: NoticeMotions[Key] = noticeMotions[key]
  const moved = isSettled ? Number(notice.visible) : progress
  if (moved <= 0.002) return undefined
  return { notice: notice.visible ? notice : (last ?? notice), arrived: 1 - (1 - moved) ** 3 }
}
