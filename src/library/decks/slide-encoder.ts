// A worker: on its own thread the console encodes only in idle moments, which a desk without a graphics card hardly has.

export interface SlideToEncode {
  picture: ImageBitmap
  quality: number
  /** Where the finished slide is awaited. */
  port: MessagePort
}

addEventListener('message', async ({ data: { picture, quality, port } }: MessageEvent<SlideToEncode>) => {
  try {
    const canvas = new OffscreenCanvas(picture.width, picture.height)
    canvas.getContext('2d')?.drawImage(picture, 0, 0)
    picture.close()
    const file = await canvas.convertToBlob({ type: 'image/jpeg', quality })
    const reader = new FileReader()
    reader.onload = () => port.postMessage(reader.result)
    reader.readAsDataURL(file)
  } catch (error) {
    port.postMessage(error)
  }
})
