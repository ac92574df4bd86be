/*
 * Turns the address of an image into a small JPEG for its card, together with the picture's
 * natural size. The file is fetched once and handed to a worker; if that answers with nothing, the
 * same blob is drawn here through an image element. A copy that the worker sends along is kept
 * under the address before the result goes back.
 */
import { drawingAddress } from '#draw/bounded-drawing'
import { fileOf } from '#draw/file-of'
import { keepPhotoCopy } from '#draw/photo-copies'
import { frame } from '#draw/pictures'
import { borrowSurface, giveBack } from '#draw/surface'
import { mediaAddress } from '#model/media/media-address'
import type { MediaBankItem } from '#model/media/media-records'
import type { PictureToDraw } from './draw-picture'
import { paintWhole, THUMBNAIL } from './thumbnail'

type Seen = Required<Pick<MediaBankItem, 'thumbDataUrl' | 'naturalW' | 'naturalH'>>

interface Drawn {
  seen: Seen
  /** Of a photo far larger than the screen. */
  copy?: Blob
}

function sendWorker(file: Blob, patience: number): Promise<Drawn | undefined> {
  const worker = new Worker(new URL('./draw-picture.ts', import.meta.url), { type: 'module' })
  return new Promise<Drawn | undefined>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Drawn | undefined>) => resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message))
    // Nothing clears this timer: once the promise has settled, its late reject has no effect.
    setTimeout(reject, patience, new Error('The picture takes too long.'))
    worker.postMessage({ file, ...frame() } satisfies PictureToDraw)
  }).finally(() => worker.terminate())
}

/** A drawing of lines, which no worker can read. Fails for what is no picture. */
async function drawHere(file: Blob): Promise<Seen> {
  const picture = new Image(...THUMBNAIL)
  picture.src = await drawingAddress(file)
  await picture.decode()
  const { naturalWidth: naturalW, naturalHeight: naturalH } = picture
  const surface = borrowSurface(...THUMBNAIL)
  // A drawing may report 0 as its size, and paintWhole divides by it; 240 by 135 then gives a
  // scale of 1. The size returned below stays 0.
  paintWhole(surface.ctx, picture, naturalW || THUMBNAIL[0], naturalH || THUMBNAIL[1])
  // Read out before the surface is given back, since it is only borrowed.
  const thumbDataUrl = surface.canvas.toDataURL('image/jpeg', 0.78)
  giveBack(surface)
  return { thumbDataUrl, naturalW, naturalH }
}

/** Fails for what is no picture, and for what needs more milliseconds than `patience` for a step. */
export async function pictureThumbnail(url: string, patience: number): Promise<Seen> {
  // Fetch and worker each get the full patience: with 2800, both together may take nearly 5600
  // milliseconds.
  const reply = await fetch(mediaAddress(url), { signal: AbortSignal.timeout(patience) })
  const file = await fileOf(reply)
  const drawn = await sendWorker(file, patience)
  if (drawn?.copy) keepPhotoCopy(url, { copy: drawn.copy, stamp: reply.headers.get('etag') ?? undefined })
  if (drawn) return drawn.seen
  return drawHere(file)
}
