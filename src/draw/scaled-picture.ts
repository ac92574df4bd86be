/** How much larger than the screen a picture may be before it is reduced. */
export const SURPLUS = 1.5

/** A photo at another size, for workers: it takes half a second. */
export function scaledPicture(photo: ImageBitmap, scale: number): OffscreenCanvas {
  const side = (length: number) => Math.max(1, Math.round(length * scale))
  const canvas = new OffscreenCanvas(side(photo.width), side(photo.height))
  const ctx = canvas.getContext('2d')
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(photo, 0, 0, canvas.width, canvas.height)
  return canvas
}
