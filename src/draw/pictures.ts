import { fileOf } from './file-of'
import { countPicture } from './loads'
import { page } from './page'
import { photoCopy } from './photo-copies'
import { plainPicture } from './plain-picture'
import { reducedCopy } from './reduced-copy'
import { SURPLUS } from './scaled-picture'

/** By key, then by address: copies of a scene share the ids of their layers, yet may show different pictures at once. */
const kept = new Map<string, Map<string, HTMLImageElement>>()

let uses = 0

/** Notes that a drawing shows a picture that may still arrive or change. */
export function noteUse(): void {
  uses++
}

export function showsPictures(paint: () => void): boolean {
  const before = uses
  paint()
  return uses > before
}

export const isLoaded = (image: HTMLImageElement): boolean => image.complete && image.naturalWidth > 0

/** What a picked file is, its address doesn't tell. */
const mayBeDrawn = /^data:image\/svg|^blob:|\.svg(\?|$)/i

/** Starts loading a picture from the address under which a record keeps it. */
export function loadPicture(address: string): HTMLImageElement {
  const image = new Image()
  image.onload = countPicture
  // What another server doesn't let us read would lock each canvas that shows it.
  image.crossOrigin = 'anonymous'
  const source = page.mediaAddress(address)
  const load = (from: string) => {
    image.src = from
  }
  if (!mayBeDrawn.test(source)) load(source)
  else lookInto(source).then(load, () => image.dispatchEvent(new Event('error')))
  return image
}

/** Where to load it from. Fails for a drawing without end. */
async function lookInto(source: string): Promise<string> {
  const reply = await fetch(source)
  if (reply.headers.get('content-type')?.startsWith('image/svg')) return plainPicture(await fileOf(reply), frame())
  await reply.body?.cancel()
  return source
}

/** What a picture has to fill here. */
export const frame = () => ({
  width: Math.max(1920, screen.width * devicePixelRatio),
  height: Math.max(1080, screen.height * devicePixelRatio),
})

const fills = ({ naturalWidth, naturalHeight }: HTMLImageElement, scale = 1): boolean =>
  naturalWidth >= scale * frame().width && naturalHeight >= scale * frame().height

/** A smaller copy of a photo far larger than the screen. Without one it is shown as it is. */
async function smallerCopy(image: HTMLImageElement): Promise<string | undefined> {
  if (!fills(image, SURPLUS)) return undefined
  try {
    const file = await fileOf(await fetch(image.src))
    return await reducedCopy({ file, ...frame() })
  } catch {
    return undefined
  }
}

async function prepare(address: string): Promise<HTMLImageElement> {
  const copy = await photoCopy(address)
  return copy ? prepareCopy(copy, address) : prepareFile(address)
}

async function prepareFile(address: string): Promise<HTMLImageElement> {
  const image = loadPicture(address)
  await new Promise((resolve, reject) => {
    image.addEventListener('load', resolve)
    image.addEventListener('error', () => reject(new Error('This is no picture that the browser can read')))
  })
  const copy = await smallerCopy(image)
  if (copy) image.src = copy
  await image.decode()
  return image
}

let ahead: { address: string; picture: Promise<HTMLImageElement> } | undefined

/** The copy that was made before, maybe by another window, unless this one has a larger screen. */
async function prepareCopy(copy: string, address: string): Promise<HTMLImageElement> {
  const image = await prepareFile(copy)
  return fills(image) ? image : prepareFile(address)
}

/** Loads a picture before it is to be shown, from its file as it is now. A photo of 24 megapixels takes half a second. */
export function loadPictureAhead(address: string, copy?: string): Promise<HTMLImageElement> {
  const picture = copy ? prepareCopy(copy, address) : prepare(address)
  ahead = { address, picture }
  // Its file may be there later.
  picture.catch(() => {
    if (ahead?.picture === picture) ahead = undefined
  })
  return picture
}

/** A picture to be drawn at once: a photo of 50 megapixels takes a second the first time. */
export const readyPicture = (address: string): Promise<HTMLImageElement> =>
  ahead?.address === address ? ahead.picture : prepare(address)

/** The picture that a layer keeps under this key, or nothing while it loads. */
export function keptPicture(key: string, address = ''): HTMLImageElement | undefined {
  noteUse()
  if (!address) return undefined
  const pictures = kept.get(key) ?? new Map<string, HTMLImageElement>()
  kept.set(key, pictures)
  const image = pictures.get(address)
  if (!image) pictures.set(address, loadPicture(address))
  return image && isLoaded(image) ? image : undefined
}

const numbers = new WeakMap<object, number>()
let lastNumber = 0

/** A short name for a picture: its address may be megabytes long. */
export function numberOf(picture: object): number {
  const number = numbers.get(picture) ?? ++lastNumber
  numbers.set(picture, number)
  return number
}
