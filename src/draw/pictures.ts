import { countPicture } from './loads'
import { page } from './page'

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

/** Starts loading a picture from the address under which a record keeps it. */
export function loadPicture(address: string): HTMLImageElement {
  const image = new Image()
  image.onload = countPicture
  image.src = page.mediaAddress(address)
  return image
}

function picturesOf(key: string): Map<string, HTMLImageElement> {
  const pictures = kept.get(key) ?? new Map<string, HTMLImageElement>()
  kept.set(key, pictures)
  return pictures
}

/** The picture that a layer keeps under this key, or nothing while it loads. Without an address only one kept by hand serves. */
export function keptPicture(key: string, address = ''): HTMLImageElement | undefined {
  noteUse()
  const pictures = picturesOf(key)
  const image = pictures.get(address)
  if (!image && address) pictures.set(address, loadPicture(address))
  return image && isLoaded(image) ? image : undefined
}

/** Keeps a picture that the operator has just chosen, beside the address that the record holds now. */
export function keepPicture(key: string, image: HTMLImageElement, address = ''): void {
  picturesOf(key).set(address, image)
  countPicture()
}
