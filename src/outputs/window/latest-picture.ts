import { page } from '#core/draw/page'

/** A picture that gives way to the next one only when that has arrived: nothing blinks between two of them. */
export interface LatestPicture {
  address: string
  shown?: HTMLImageElement
  /** Counts what was asked for, so that a late arrival never takes the place of a newer picture. */
  asked: number
  answered: number
}

export const noPicture = (): LatestPicture => ({ address: '', asked: 0, answered: 0 })

/** An empty address takes the picture away at once. */
export function showNext(picture: LatestPicture, address: string): void {
  if (address === picture.address) return
  picture.address = address
  const order = ++picture.asked
  const show = (image?: HTMLImageElement) => {
    if (order < picture.answered) return
    picture.answered = order
    picture.shown = image
  }
  if (!address) {
    show()
    return
  }
  const image = new Image()
  image.src = page.mediaAddress(address)
  image.decode().then(
    () => show(image),
    () => show(),
  )
}
