/*
 * Draws upright columns centred on the middle line of the frame, whose heights swing slowly with
 * time, each filled with a vertical gradient of its own.
 */
import type { Drawing } from '#draw/drawing'
import { fillDown } from '#draw/fill-gradient'
import { elementAlpha, elementCount, vary } from '#layers/elements'

/** Columns around the middle line, bright in the middle of the row. */
export const exaltedColumns: Drawing = (frame) => {
  const { ctx, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.panelCount, 14)
  const slot = overscan.w / count
  for (let i = 0; i < count; i++) {
    // With 14 columns this holds for 4 to 10, whose distance from 7 stays below 3.85.
    const isMiddle = 1 - Math.abs(i - count / 2) / (count / 2) > 0.45
    const breath = 0.15 * Math.sin(1.3 * time + 0.55 * i)
    const share = (layer.colWidth ?? 0.88) * vary.width(i, layer.randWidth ?? 0.25)
    // A gap wider than the column would turn the width negative, so 3 pixels are kept.
    const width = Math.max(3, slot * share - (layer.colGap ?? 6))
    // The swing is added before the limit, so a low column never shrinks below 0.15 of the frame.
    const height = h * Math.max(0.15, (layer.colHeight ?? 0.9) * (vary.height(i, layer.randHeight ?? 0.25) + breath))
    const top = (h - height) / 2
    ctx.globalAlpha = elementAlpha(frame, vary.alpha(17 * i, layer.randOpacity ?? 0.25))
    const area = { x: overscan.x + i * slot + (slot - width) / 2, y: top, w: width, h: height }
    fillDown(ctx, area, [0, colour(0)], [0.55, colour(isMiddle ? 3 : i)], [1, colour(1)])
  }
}
