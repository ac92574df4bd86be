/*
 * Covers the frame with one plain colour at the strength of the flash, in a style that may blink,
 * tint or invert.
 */
import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { SEEN } from './moves'

const STROBE_RATE = 55

/** The flash lies over everything, the stream and the blackout included. */
export function drawFlash(
  ctx: Ctx,
  w: number,
  h: number,
  { flashAlpha, flashStyle }: Readonly<ShownState>,
  time: number,
): void {
  // A strobe is drawn only in the positive half of each sine wave, which makes it blink.
  if (flashAlpha <= SEEN || (flashStyle === 'strobe' && Math.sin(STROBE_RATE * time) <= 0)) return
  ctx.save()
  ctx.globalAlpha = flashAlpha
  // White laid on by difference turns a colour into its opposite: at full strength 255 becomes 0.
  if (flashStyle === 'inverse') ctx.globalCompositeOperation = 'difference'
  ctx.fillStyle = flashStyle === 'warm' ? 'rgb(254, 240, 138)' : '#ffffff'
  ctx.fillRect(0, 0, w, h)
  ctx.restore()
}
