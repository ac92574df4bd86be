import { borrowSurface, giveBack } from '#draw/surface'
import { mediaAddress } from '#model/media-address'
import type { MediaBankItem } from '#model/media-records'
import { paintWhole, THUMBNAIL } from './thumbnail'

const PATIENCE = 5000

type Seen = Required<Pick<MediaBankItem, 'thumbDataUrl' | 'naturalW' | 'naturalH'>>

function sendWorker(file: Blob): Promise<Seen | undefined> {
  const worker = new Worker(new URL('./draw-picture.ts', import.meta.url), { type: 'module' })
  return new Promise<Seen | undefined>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Seen | undefined>) => resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message))
    setTimeout(reject, PATIENCE, new Error('The picture takes too long.'))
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

export async function pictureThumbnail(url: string): Promise<Seen> {
  const reply = await fetch(mediaAddress(url), { signal: AbortSignal.timeout(PATIENCE) })
  return (await sendWorker(await reply.blob())) ?? drawHere(url)
}
