// A worker: a large photo takes half a second, in which no click would be answered.
import { refuseEndlessDrawing } from './bounded-drawing'
import { dataAddress } from './data-address'
import type { PictureToReduce } from './reduced-copy'
import { scaledPicture } from './scaled-picture'

/** Bytes up to which a picture of the right size stays exactly as it is. */
const SMALL = 300_000

async function reduce({ file, width, height }: PictureToReduce): Promise<Blob> {
  // A drawing of lines is sharp at every size.
  if (file.type === 'image/svg+xml') {
    await refuseEndlessDrawing(file)
    return file
  }
  const picture = await createImageBitmap(file)
  // It may have to cover the whole frame.
  const scale = Math.min(1, Math.max(width / picture.width, height / picture.height))
  if (scale === 1 && file.size <= SMALL) return file

  const reduced = await scaledPicture(picture, scale).convertToBlob({ type: 'image/webp', quality: 0.9 })
  return scale === 1 && file.size <= reduced.size ? file : reduced
}

addEventListener('message', async ({ data }: MessageEvent<PictureToReduce>) => {
  postMessage(
    await reduce(data)
      .then(dataAddress)
      .catch(() => undefined),
  )
})
