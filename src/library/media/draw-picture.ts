// A worker: a large photo takes half a second, in which no click would be answered.
import { dataAddress } from '#draw/data-address'
import { paintWhole, THUMBNAIL } from './thumbnail'

async function draw(file: Blob): Promise<void> {
  const picture = await createImageBitmap(file)
  const { width: naturalW, height: naturalH } = picture
  const canvas = new OffscreenCanvas(...THUMBNAIL)
  const ctx = canvas.getContext('2d')
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  paintWhole(ctx, picture, naturalW, naturalH)
  const thumbDataUrl = await dataAddress(await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.78 }))
  postMessage({ thumbDataUrl, naturalW, naturalH })
}

addEventListener('message', ({ data }: MessageEvent<Blob>) => {
  draw(data).catch(() => postMessage(undefined))
})
