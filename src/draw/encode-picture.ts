import { askWorker } from './ask-worker'
import type { PictureToEncode } from './picture-encoder'

/** Milliseconds after which an encoder is given up. */
const PATIENCE = 10_000

export const startEncoder = (): Worker =>
  new Worker(new URL('./picture-encoder.ts', import.meta.url), { type: 'module' })

/** The bytes of its file. The picture goes over to the worker. */
export const encodePicture = (encoder: Worker, picture: ImageBitmap, mime: string): Promise<ArrayBuffer> =>
  askWorker(encoder, { picture, mime } satisfies PictureToEncode, [picture], PATIENCE)
