// A worker: to read and reduce a large photo would stop the console for half a second.
import { answerQuestions } from '../ask-worker'

export interface PhotoToRead {
  file: Blob
  /** In pixels. */
  widest: number
}

answerQuestions(async ({ file, widest }: PhotoToRead) => {
  const photo = await createImageBitmap(file)
  if (photo.width <= widest) return photo
  const canvas = new OffscreenCanvas(widest, Math.max(1, Math.round((photo.height * widest) / photo.width)))
  const ctx = canvas.getContext('2d')
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(photo, 0, 0, canvas.width, canvas.height)
  photo.close()
  return canvas.transferToImageBitmap()
})
