import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { drawBadges } from './badges'
import { drawFullScreenNotice } from './full-screen'
import { movingNotice } from './motion'
import { drawTicker } from './ticker'

/** The notices on air, over a finished picture. The ticker lies on top. */
export function drawMainScreenLiveNotices(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  isStream = false,
  isSettled = false,
): void {
  const fullSlide = movingNotice(live, 'fullSlide', isSettled)
  const vehicles = movingNotice(live, 'vehicles', isSettled)
  const kids = movingNotice(live, 'kids', isSettled)
  const ticker = movingNotice(live, 'ticker', isSettled)
  if (fullSlide) drawFullScreenNotice(ctx, w, h, fullSlide)
  const badges = [vehicles && { ...vehicles, icon: '🚗' }, kids && { ...kids, icon: kids.notice.icon || '🧸' }]
  drawBadges(
    ctx,
    w,
    h,
    badges.filter((badge) => badge !== undefined).filter(({ notice }) => !isStream || notice.showInStream),
    time,
  )
  if (ticker) drawTicker(ctx, w, h, ticker, time)
}
