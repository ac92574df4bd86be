/*
 * Draws a layer's picture once it is there, keeping its proportions.
 */
import type { Drawing } from '#draw/drawing'
import { keptPicture } from '#draw/pictures'

/** A loaded picture in the middle of the frame. */
export const picture: Drawing = ({ ctx, w, h, layer }) => {
  const image = keptPicture(layer.id, layer.pngDataUrl)
  if (!image) return
  // The tighter side decides: 1000 x 1000 in 1280 x 720 gives min(0.704, 0.396) = 0.396.
  const scale = Math.min((0.55 * w) / image.naturalWidth, (0.55 * h) / image.naturalHeight)
  const width = image.naturalWidth * scale
  const height = image.naturalHeight * scale
  ctx.drawImage(image, (w - width) / 2, (h - height) / 2, width, height)
}
