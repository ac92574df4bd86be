// A worker: on its own thread the console encodes only in idle moments, which a desk without a graphics card hardly has.
import { answerQuestions } from '#draw/ask-worker'
import { dataAddress } from '#draw/data-address'

export interface SlideToEncode {
  picture: ImageBitmap
  quality: number
}

answerQuestions(async ({ picture, quality }: SlideToEncode) => {
  const canvas = new OffscreenCanvas(picture.width, picture.height)
  canvas.getContext('2d')?.drawImage(picture, 0, 0)
  picture.close()
  return dataAddress(await canvas.convertToBlob({ type: 'image/jpeg', quality }))
})
