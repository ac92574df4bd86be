import { isLoaded, loadPicture } from '#draw/pictures'
import { keepLatest } from '#model/basics/keep-latest'

const pictures = new Map<string, HTMLImageElement>()

/** The picture of a slide, or nothing while it loads. Whoever asks early has it when the slide comes. */
export function getCachedPresImage(address: string): HTMLImageElement | undefined {
  if (!address) return undefined
  const picture = pictures.get(address) ?? loadPicture(address)
  keepLatest(pictures, address, picture)
  return isLoaded(picture) ? picture : undefined
}
