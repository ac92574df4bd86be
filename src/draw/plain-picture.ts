import { drawingAddress } from './bounded-drawing'
import { dataAddress } from './data-address'
import { encodePicture, startEncoder } from './encode-picture'
import { createSurface } from './surface'

/**
 * A drawing of lines as a picture of pixels that fills this frame, in an address that holds it.
 * The browser would draw all its lines anew in every frame: a map takes half a second.
 */
export async function plainPicture(file: Blob, frame: { width: number; height: number }): Promise<string> {
  const drawing = new Image()
  drawing.src = await drawingAddress(file)
  await drawing.decode()
  const { naturalWidth, naturalHeight } = drawing
  const scale = Math.min(frame.width / naturalWidth, frame.height / naturalHeight)
  const side = (length: number) => Math.max(1, Math.round(length * scale))
  const { canvas, ctx } = createSurface(side(naturalWidth), side(naturalHeight))
  ctx.drawImage(drawing, 0, 0, canvas.width, canvas.height)
  const encoder = startEncoder()
  try {
    return await dataAddress(
      new Blob([await encodePicture(encoder, await createImageBitmap(canvas), 'image/png')], { type: 'image/png' }),
    )
  } finally {
    encoder.terminate()
  }
}
