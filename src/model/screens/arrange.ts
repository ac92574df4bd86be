import { toFourDecimals } from '#model/basics/arithmetic'
import type { OutputScreen } from './output-records'

/** Lays the unlocked screens side by side in rows, smaller if they would not fit. Locked ones stay, also below others. */
export function arrangeScreens(screens: readonly OutputScreen[]): OutputScreen[] {
  const total = screens.reduce((sum, { w, h, lockOutput }) => (lockOutput ? sum : sum + w * h), 0)
  const factor = total > 0.98 ? Math.sqrt(0.92 / total) : 1
  let [left, top, rowHeight] = [0, 0, 0]
  return screens.map((screen) => {
    if (screen.lockOutput) return screen
    const w = toFourDecimals(screen.w * factor)
    const h = toFourDecimals(screen.h * factor)
    if (left + w > 1.001) {
      top += rowHeight
      left = 0
      rowHeight = 0
    }
    const x = toFourDecimals(Math.min(1 - w, left))
    const y = toFourDecimals(Math.min(1 - h, top))
    left += w
    rowHeight = Math.max(rowHeight, h)
    return { ...screen, x, y, w, h }
  })
}
