import { readyPicture } from '#draw/pictures'
import { newestSoFar } from '#model/basics/newest'
import type { MediaFitSettings, MediaSource } from '#scene/media-fit'

/** An output may have a smaller place for each of them, or none. */
export type MediaChannel = 'media' | 'pres'

interface Still {
  address: string
  placement: MediaFitSettings
  image?: MediaSource
  /** What stands in for a picture that still loads is where it was. */
  channel?: MediaChannel
}

/** A picture that gives way to the next one only when that has arrived: nothing blinks between two of them. */
export interface LatestPicture {
  newest?: Still
  shown?: Still
  /** A late arrival never takes the place of a newer picture. */
  ask?: ReturnType<typeof newestSoFar>
  /** What will probably be shown next. */
  ahead?: Ahead
}

interface Ahead {
  address: string
  image: Promise<ImageBitmap | undefined>
  preview?: { image?: ImageBitmap }
}

/** Has a picture ready before it is to be shown. */
export function loadAhead(picture: LatestPicture, address: string): void {
  if (picture.ahead?.address === address) return
  picture.ahead?.image.then((image) => image?.close())
  picture.ahead = address ? { address, image: loadBitmap(address).catch(() => undefined) } : undefined
}

/** Pixels across: more than a stage display has room for. */
const PREVIEW = 640

/** A small copy, smoothed once: a display would take 20 ms of each frame for it, and 80 of the first one. */
function reduced(picture: Ahead['image']): { image?: ImageBitmap } {
  const preview: { image?: ImageBitmap } = {}
  const keep = async (image?: ImageBitmap) => {
    if (image) preview.image = await createImageBitmap(image, { resizeWidth: PREVIEW, resizeQuality: 'high' })
  }
  // It may have given way to another one in the meantime.
  picture.then(keep).catch(() => {})
  return preview
}

/** What will probably be shown next, as small as whoever waits for it sees it, once it has loaded. */
export function previewAhead({ ahead }: LatestPicture): ImageBitmap | undefined {
  if (ahead) ahead.preview ??= reduced(ahead.image)
  return ahead?.preview?.image
}

/** An empty address takes the picture away at once. */
export function showNext(picture: LatestPicture, address: string, placement: MediaFitSettings = {}): void {
  const { newest } = picture
  if (newest?.address === address) {
    newest.placement = placement
    return
  }
  const next: Still = { address, placement }
  picture.newest = next
  picture.ask ??= newestSoFar()
  const counts = picture.ask()
  const show = (image?: Still['image']) => {
    const { shown } = picture
    if (!counts()) return
    next.image = image
    picture.shown = next
    if (shown?.image instanceof ImageBitmap) shown.image.close()
  }
  if (picture.ahead?.address === address) {
    // A drawing of lines can't be had as a bitmap.
    picture.ahead.image.then((image) => image ?? load(address)).then(show, () => show())
    picture.ahead = undefined
  } else if (address) {
    load(address).then(show, () => show())
  } else {
    show()
  }
}

async function loadBitmap(address: string): Promise<ImageBitmap> {
  const file = await fetch(address)
  return createImageBitmap(await file.blob())
}

async function load(address: string): Promise<Still['image']> {
  // A camera sends ten of these a second. The browser keeps half a gigabyte of images that nobody needs any more, but no bitmaps.
  if (address.startsWith('data:image/jpeg')) return loadBitmap(address)
  return readyPicture(address)
}
