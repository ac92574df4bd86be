import { createSurface } from '#draw/surface'

/** The pixels of the picture at an address. */
export async function pixelsOf(address: string): Promise<ImageData> {
  const image = new Image()
  image.src = address
  await image.decode()
  const { ctx } = createSurface(image.naturalWidth, image.naturalHeight)
  ctx.drawImage(image, 0, 0)
  return ctx.getImageData(0, 0, image.naturalWidth, image.naturalHeight)
}

/** A picture file of one colour. */
export async function pictureFile(colour: string, w: number, h: number, type = 'image/png'): Promise<Blob> {
  const canvas = new OffscreenCanvas(w, h)
  const ctx = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  ctx.fillStyle = colour
  ctx.fillRect(0, 0, w, h)
  return canvas.convertToBlob({ type })
}

/** The same as an address, at once. */
export function pictureAddress(colour: string, w: number, h = w, type = 'image/png'): string {
  const { canvas, ctx } = createSurface(w, h)
  ctx.fillStyle = colour
  ctx.fillRect(0, 0, w, h)
  return canvas.toDataURL(type)
}
