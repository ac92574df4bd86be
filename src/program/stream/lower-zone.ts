import type { ShownState } from '#model/desk/shown-state'
import { getStreamBugPixelBounds } from './channel-logo'

/** Where the lower part of the stream has room for text, in pixels. */
interface LowerZone {
  leftPx: number
  rightPx: number
  widthPx: number
  /** What stays free below. */
  bottomSafePx: number
}

/** A logo whose lower edge stands below this part of the height is in the way of texts. */
const LOW = 0.64

/** The room between the side margins, which are percent of the width. It steps aside from a low logo. */
export function getStreamLowerZoneBounds(
  w: number,
  h: number,
  live: Readonly<ShownState>,
  marginPct = live.streamOutputConfig.safeTextMarginX,
): LowerZone {
  let left = (marginPct / 100) * w
  let right = w - left
  const logo = getStreamBugPixelBounds(w, h, live)
  if (logo && logo.y + logo.h > LOW * h) {
    const gap = Math.round((20 * w) / 1280)
    if (logo.x + logo.w / 2 < w / 2) left = Math.max(left, logo.x + logo.w + gap)
    else right = Math.min(right, logo.x - gap)
  }
  if (right - left < 0.25 * w) [left, right] = [0.05 * w, 0.95 * w]
  return {
    leftPx: left,
    rightPx: right,
    widthPx: right - left,
    bottomSafePx: (live.streamOutputConfig.safeTextMarginY / 100) * h,
  }
}
