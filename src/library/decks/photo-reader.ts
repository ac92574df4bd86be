// A worker: to read and reduce a large photo would stop the console for half a second.
import { answerQuestions } from '#draw/ask-worker'
import { scaledPicture } from '#draw/scaled-picture'

export interface PhotoToRead {
  file: Blob
  /** In pixels. */
  widest: number
}

answerQuestions(async ({ file, widest }: PhotoToRead) => {
  const photo = await createImageBitmap(file)
  if (photo.width <= widest) return photo
  const canvas = scaledPicture(photo, widest / photo.width)
  photo.close()
  return canvas.transferToImageBitmap()
})
