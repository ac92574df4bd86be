/*
 * Paints a picture through the brightness, contrast, hue and opacity of the outputs. Neutral
 * settings paint straight onto the target; others go by way of a borrowed surface.
 */
import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import type { OutputColor } from '#model/screens/output-records'

export const calibration = ({ brightness, contrast, hue }: OutputColor): string =>
  brightness === 100 && contrast === 100 && hue === 0
    ? 'none'
    : `brightness(${brightness}%) contrast(${contrast}%) hue-rotate(${hue}deg)`

/** Lays a picture over what is there, through the calibration of the outputs. */
export function drawCalibrated(ctx: Ctx, w: number, h: number, colour: OutputColor, paint: (ctx: Ctx) => void): void {
  const filter = calibration(colour)
  if (filter === 'none' && colour.opacity >= 1) {
    paint(ctx)
    return
  }
  // Filter and opacity have to act once on the finished picture. Set while painting, they would
  // act on each shape, and lower layers would shine through the upper ones.
  const plain = borrowSurface(w, h)
  paint(plain.ctx)
  ctx.save()
  ctx.globalAlpha = colour.opacity
  ctx.filter = filter
  ctx.drawImage(plain.canvas, 0, 0)
  ctx.restore()
  giveBack(plain)
}

/** The same over black: less opaque is darker. */
export function drawInOutputColour(
  ctx: Ctx,
  w: number,
  h: number,
  colour: OutputColor,
  paint: (ctx: Ctx) => void,
): void {
  // At an opacity of 0.5, white over this black comes out at about 128 of 255.
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)
  drawCalibrated(ctx, w, h, colour, paint)
}
