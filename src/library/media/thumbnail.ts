/** Width and height of the picture on a card of the bank. */
export const THUMBNAIL = [240, 135] as const

/** Puts a picture into the card, whole and in the middle. */
export function paintWhole(
  ctx: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  picture: CanvasImageSource,
  naturalW: number,
  naturalH: number,
): void {
  const [w, h] = THUMBNAIL
  const scale = Math.min(w / naturalW, h / naturalH)
  const [width, height] = [naturalW * scale, naturalH * scale]
  ctx.fillStyle = '#07090f'
  ctx.fillRect(0, 0, w, h)
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(picture, (w - width) / 2, (h - height) / 2, width, height)
}
