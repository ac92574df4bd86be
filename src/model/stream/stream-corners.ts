import { clamp, or } from '#model/basics/arithmetic'
import type { Corner, StreamOutputConfig } from './stream-records'

const toOneDecimal = (value: number): number => Math.round(10 * value) / 10

/** Where the centre of something stands in a corner, all in percent; nothing where it has a place of its own. */
function centreIn(corner: Corner, marginX: number, marginY: number, halfWidth: number, halfHeight: number) {
  if (corner === 'free') return undefined
  const [x, y] = [marginX + halfWidth, marginY + halfHeight]
  return {
    x: toOneDecimal(corner.endsWith('right') ? 100 - x : x),
    y: toOneDecimal(corner.startsWith('bottom') ? 100 - y : y),
  }
}

/** Moves the channel's logo into a corner. How wide it is depends on its picture; most are half as wide again as high. */
export function setStreamBugCornerPreset(config: Readonly<StreamOutputConfig>, bugCorner: Corner): StreamOutputConfig {
  const half = or(config.bugScale, 0.11) * 50
  const centre = centreIn(bugCorner, config.safeBugMarginX, config.safeBugMarginY, 0.75 * half, half)
  return { ...config, bugCorner, ...(centre && { bugX: centre.x, bugY: centre.y }) }
}

/** Moves the small window into a corner. */
export function setStreamPipCornerPreset(
  config: Readonly<StreamOutputConfig>,
  presPipCorner: Corner,
): StreamOutputConfig {
  const half = clamp(or(config.presPipScale, 0.42), 0.18, 0.82) * 50
  const centre = centreIn(presPipCorner, config.safeTextMarginX, config.safeBugMarginY, half, half)
  return { ...config, presPipCorner, ...(centre && { presPipX: centre.x, presPipY: centre.y }) }
}
