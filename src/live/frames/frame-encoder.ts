// A worker. On its own thread the console would need a second for a frame: the browser encodes there only in idle moments.
import { answerQuestions } from '#draw/ask-worker'

export interface FrameToEncode {
  mime: string
  picture: ImageBitmap
}

const canvas = new OffscreenCanvas(1, 1)
const ctx = canvas.getContext('2d', { willReadFrequently: true })

answerQuestions(async ({ mime, picture }: FrameToEncode) => {
  const { width, height } = picture
  Object.assign(canvas, { width, height })
  ctx?.drawImage(picture, 0, 0)
  picture.close()
  const encoded = await canvas.convertToBlob({ type: mime, quality: 0.92 })
  return encoded.arrayBuffer()
})
