import { countLoad } from './loads'
import { page } from './page'

interface KeptPicture {
  address: string
  image: HTMLImageElement
}

const kept = new Map<string, KeptPicture>()

export const isLoaded = (image: HTMLImageElement): boolean => image.complete && image.naturalWidth > 0

/** Starts loading a picture from the address under which a record keeps it. */
export function loadPicture(address: string): HTMLImageElement {
  const image = new Image()
  image.onload = countLoad
  image.src = page.mediaAddress(address)
  return image
}

/**
 * The picture that a layer keeps under this key, or nothing while it loads.
 * A changed address loads the new picture; without an address a picture kept by hand still serves.
 */
export function keptPicture(key: string, address?: string): HTMLImageElement | undefined {
  let entry = kept.get(key)
  if (address && entry?.address !== address) {
    entry = { address, image: loadPicture(address) }
    kept.set(key, entry)
  }
  return entry && isLoaded(entry.image) ? entry.image : undefined
}

/** Keeps a picture that the operator has just chosen, beside the address that the record holds now. */
export function keepPicture(key: string, image: HTMLImageElement, address = ''): void {
  kept.set(key, { address, image })
  countLoad()
}
