// A worker: a large photo takes half a second, in which no click would be answered.
import { dataAddress } from '#draw/data-address'
import { SURPLUS, scaledPicture } from '#draw/scaled-picture'
import { paintWhole, THUMBNAIL } from './thumbnail'

export interface PictureToDraw {
  file: Blob
  /** What a picture has to fill on the screen. */
  width: number
  height: number
}

async function draw({ file, width, height }: PictureToDraw): Promise<void> {
  const picture = await createImageBitmap(file)
  const { width: naturalW, height: naturalH } = picture
  const scale = Math.max(width / naturalW, height / naturalH)
  const smaller = scale < 1 / SURPLUS ? scaledPicture(picture, scale) : undefined
  const canvas = new OffscreenCanvas(...THUMBNAIL)
  const ctx = canvas.getContext('2d')
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  paintWhole(ctx, smaller ?? picture, naturalW, naturalH)
  const thumbDataUrl = await dataAddress(await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.78 }))
  // A photo has nothing to see through, and is written twice as fast like this.
  const type = file.type === 'image/jpeg' ? file.type : 'image/webp'
  const copy = await smaller?.convertToBlob({ type, quality: 0.9 })
  postMessage({ seen: { thumbDataUrl, naturalW, naturalH }, copy })
}

addEventListener('message', ({ data }: MessageEvent<PictureToDraw>) => {
  draw(data).catch(() => postMessage(undefined))
})
