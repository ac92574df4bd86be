/** A picture, and the frame that it has to fill. */
export interface PictureToReduce {
  file: Blob
  width: number
  height: number
}

/** The picture as an address that holds it, no larger than its frame needs. Fails when it is no picture. */
export function reducedCopy(picture: PictureToReduce): Promise<string> {
  const worker = new Worker(new URL('./reduce-picture.ts', import.meta.url), { type: 'module' })
  return new Promise<string>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<string | undefined>) =>
      data ? resolve(data) : reject(new Error('This is no picture that the browser can read'))
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.postMessage(picture)
  }).finally(() => worker.terminate())
}
