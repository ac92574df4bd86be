// A worker. On its own thread a page would need a second for a picture: the browser encodes there only in idle moments.
import { answerQuestions } from './ask-worker'

export interface PictureToEncode {
  mime: string
  picture: ImageBitmap
}

const canvas = new OffscreenCanvas(1, 1)
const ctx = canvas.getContext('2d', { willReadFrequently: true })

answerQuestions(async ({ mime, picture }: PictureToEncode) => {
  const { width, height } = picture
  Object.assign(canvas, { width, height })
  ctx?.drawImage(picture, 0, 0)
  picture.close()
  const encoded = await canvas.convertToBlob({ type: mime, quality: 0.92 })
  return encoded.arrayBuffer()
})
