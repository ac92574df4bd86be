import { towards } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import {
  type NoticeKey,
  type NoticeMotion,
  type NoticeMotions,
  type Notices,
  noticeKeys,
} from '#model/notices/notice-records'

const SHORTEST = 120

/** Moves every notice, and the message to the stage, on by so many milliseconds, into the picture or out of it. */
export function stepNotices(live: Readonly<ShownState>, dt: number): void {
  const { mainNoticesState: notices, noticesAnimDurationMs, noticeMotions, stageControlState } = live
  const step = dt / Math.max(SHORTEST, notices.animDurationMs || noticesAnimDurationMs || 520)
  for (const key of noticeKeys) {
    stepMotion<Notices[typeof key]>(noticeMotions[key], notices[key], notices[key].visible, step)
  }
  const { message } = stageControlState
  stepMotion(live.stageMessageMotion, message, message.visible && message.text !== '', step)
}

function stepMotion<Notice>(motion: NoticeMotion<Notice>, notice: Notice, isOn: boolean, step: number): void {
  if (isOn) motion.last = notice
  motion.progress = towards(motion.progress, isOn ? 1 : 0, step)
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
