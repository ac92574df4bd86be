// A worker. On its own thread the console would need a second for a frame: the browser encodes there only in idle moments.

export interface FrameToEncode {
  outKey: string
  mime: string
  picture: ImageBitmap
}

export interface EncodedFrame {
  outKey: string
  mime: string
  width: number
  height: number
  /** Missing when the browser could not encode the picture. */
  imgBuf?: Uint8Array<ArrayBuffer>
}

const canvas = new OffscreenCanvas(1, 1)
const ctx = canvas.getContext('2d', { willReadFrequently: true })

addEventListener('message', async ({ data: { outKey, mime, picture } }: MessageEvent<FrameToEncode>) => {
  const { width, height } = picture
  const answer: EncodedFrame = { outKey, mime, width, height }
  try {
    Object.assign(canvas, { width, height })
    ctx?.drawImage(picture, 0, 0)
    picture.close()
    const encoded = await canvas.convertToBlob({ type: mime, quality: 0.92 })
    answer.imgBuf = new Uint8Array(await encoded.arrayBuffer())
  } finally {
    postMessage(answer, { transfer: answer.imgBuf ? [answer.imgBuf.buffer] : [] })
  }
})
