import { refuseEndlessDrawing } from '#draw/bounded-drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { mediaAddress } from '#model/media/media-address'
import type { MediaBankItem } from '#model/media/media-records'
import { paintWhole, THUMBNAIL } from './thumbnail'

type Seen = Required<Pick<MediaBankItem, 'thumbDataUrl' | 'naturalW' | 'naturalH'>>

function sendWorker(file: Blob, patience: number): Promise<Seen | undefined> {
  const worker = new Worker(new URL('./draw-picture.ts', import.meta.url), { type: 'module' })
  return new Promise<Seen | undefined>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Seen | undefined>) => resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message))
    setTimeout(reject, patience, new Error('The picture takes too long.'))
    worker.postMessage(file)
  }).finally(() => worker.terminate())
}

/** A drawing of lines, which no worker can read. Fails for what is no picture. */
async function drawHere(url: string): Promise<Seen> {
  const picture = new Image(...THUMBNAIL)
  picture.src = mediaAddress(url)
  await picture.decode()
  const { naturalWidth: naturalW, naturalHeight: naturalH } = picture
  const surface = borrowSurface(...THUMBNAIL)
  paintWhole(surface.ctx, picture, naturalW || THUMBNAIL[0], naturalH || THUMBNAIL[1])
  const thumbDataUrl = surface.canvas.toDataURL('image/jpeg', 0.78)
  giveBack(surface)
  return { thumbDataUrl, naturalW, naturalH }
}

/** Fails for what is no picture, and for what needs more milliseconds than `patience` for a step. */
export async function pictureThumbnail(url: string, patience: number): Promise<Seen> {
  const reply = await fetch(mediaAddress(url), { signal: AbortSignal.timeout(patience) })
  const file = await reply.blob()
  const seen = await sendWorker(file, patience)
  if (seen) return seen
  await refuseEndlessDrawing(file)
  return drawHere(url)
}
