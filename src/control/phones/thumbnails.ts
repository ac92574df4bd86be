import { dataAddress } from '#draw/data-address'
import { getCachedPresImage } from '#program/decks/slide-pictures'

const WIDTH = 480
const LEAST_HEIGHT = 200
const MOST_KEPT = 60
/** Letters of a slide that may travel as it is until its small picture is there. */
const SHORT = 180_000

/** By the slide's own picture; empty while it is made. */
const thumbnails = new Map<string, string>()

async function reduce({ src, naturalWidth, naturalHeight }: HTMLImageElement): Promise<string> {
  const height = Math.max(LEAST_HEIGHT, Math.round((WIDTH * naturalHeight) / naturalWidth))
  const file = await (await fetch(src)).blob()
  // Out of the way of clicks: to decode a slide here takes 30 ms.
  const picture = await createImageBitmap(file, { resizeWidth: WIDTH, resizeHeight: height, resizeQuality: 'medium' })
  const canvas = new OffscreenCanvas(WIDTH, height)
  canvas.getContext('bitmaprenderer')?.transferFromImageBitmap(picture)
  return dataAddress(await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.68 }))
}

/** A slide small enough for phones, made once; until it is there the slide itself, if that is small, or nothing. */
export function makeCompactPasadorThumb(source: string): string {
  const known = thumbnails.get(source)
  if (known) return known
  const picture = getCachedPresImage(source)
  if (picture && known === undefined) {
    if (thumbnails.size > MOST_KEPT) thumbnails.clear()
    thumbnails.set(source, '')
    reduce(picture).then(
      (thumbnail) => thumbnails.set(source, thumbnail),
      (error) => console.warn('A slide has no small picture for phones:', error),
    )
  }
  return source.length < SHORT ? source : ''
}
