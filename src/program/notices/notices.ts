/*
 * Draws the notices that are in the picture, one kind after the other, onto what is already there.
 * For each kind the motion answers the notice and how far it has arrived, or nothing, and then it
 * is passed to its own drawing. One frame object goes through them all, so that badges know of
 * those before them.
 */
import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import type { NoticeKey } from '#model/notices/notice-records'
import { drawBadge, type NoticeFrame } from './badges'
import { drawFullScreenNotice } from './full-screen'
import { type MovingNotice, movingNotice } from './motion'
import { drawTicker } from './ticker'

/** How each notice is drawn, from the lowest to the one on top. */
const drawings: { [Key in NoticeKey]: (frame: NoticeFrame, moving: MovingNotice<Key>) => void } = {
  fullSlide: ({ ctx, w, h }, moving) => drawFullScreenNotice(ctx, w, h, moving),
  vehicles: (frame, moving) => drawBadge(frame, { ...moving, icon: '🚗' }),
  kids: (frame, moving) => drawBadge(frame, { ...moving, icon: moving.notice.icon || '🧸' }),
  ticker: ({ ctx, w, h, time }, moving) => drawTicker(ctx, w, h, moving, time),
}
/**
 * Keys come in the order written above, which decides both what covers what and that the vehicles'
 * badge takes its corner before the kids' one.
 */
const upwards = Object.keys(drawings) as readonly NoticeKey[]

/** The notices on air, over a finished picture. */
export function drawMainScreenLiveNotices(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  { isStream = false, isSettled = false }: { isStream?: boolean; isSettled?: boolean } = {},
): void {
  // The list of badges starts empty for each picture; a kept one would push the badges further in
  // with every frame.
  const frame: NoticeFrame = { ctx, w, h, time, isStream, badges: [] }
  const draw = <Key extends NoticeKey>(key: Key) => {
    const moving = movingNotice(live, key, isSettled)
    if (moving) drawings[key](frame, moving)
  }
  for (const key of upwards) draw(key)
}
