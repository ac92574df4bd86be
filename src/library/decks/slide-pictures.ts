import { askWorker, lastingWorker } from '#draw/ask-worker'
import { drawingAddress } from '#draw/bounded-drawing'
import { createSurface, type Surface } from '#draw/surface'
import type { PhotoToRead } from './photo-reader'
import type { SlideToEncode } from './slide-encoder'

/** Tells the operator how an import goes on, or in red what failed. */
export type Tell = (text: string, isFailure?: boolean) => void

/** A year of sermons has fewer. Thousands would fill the memory, and nobody finds one among them. */
const MOST_SLIDES = 500

export function refuseTooMany(count: number): void {
  if (count <= MOST_SLIDES) return
  throw new Error(`Tiene ${count} páginas y pueden ser hasta ${MOST_SLIDES}. Dividilo en partes e importalas de a una.`)
}

/** What a canvas can be at the most, and a slide needs. */
const LONGEST = 8192
const MOST_PIXELS = 4096 * 4096

/** A surface of this size, or a smaller one of the same shape where that is too large. */
export function slideSurface(width: number, height: number): Surface {
  const scale = Math.min(1, LONGEST / width, LONGEST / height, Math.sqrt(MOST_PIXELS / (width * height)))
  const side = (length: number) => Math.max(1, Math.round(length * scale))
  return createSurface(side(width), side(height), { willReadFrequently: true })
}

const encoder = lastingWorker(() => new Worker(new URL('./slide-encoder.ts', import.meta.url), { type: 'module' }))

/** A finished slide as its record keeps it. */
export async function jpegOf(canvas: HTMLCanvasElement, quality: number): Promise<string> {
  const picture = await createImageBitmap(canvas)
  return askWorker(encoder(), { picture, quality } satisfies SlideToEncode, [picture])
}

/** No output shows more of a picture. */
export const WIDEST = 1920

const reader = lastingWorker(() => new Worker(new URL('./photo-reader.ts', import.meta.url), { type: 'module' }))

async function decode(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  if (file.type !== 'image/svg+xml') {
    return askWorker(reader(), { file, widest: WIDEST } satisfies PhotoToRead)
  }
  const image = new Image()
  image.src = await drawingAddress(file)
  await image.decode()
  return image
}

/** Does something with the picture of a file, which may come reduced, and then lets go of it. Answers nothing when it is no picture. */
export async function withPicture<T>(
  file: Blob,
  use: (picture: ImageBitmap | HTMLImageElement) => T,
): Promise<T | undefined> {
  const picture = await decode(file).catch(() => undefined)
  if (!picture) return undefined
  const answer = use(picture)
  if (picture instanceof ImageBitmap) picture.close()
  return answer
}
