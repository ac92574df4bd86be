import { post } from '#live/windows/live-sync'

let told: HTMLImageElement | undefined

/** Has a picture ready in the windows before it is launched. A large photo is reduced here for all of them. */
export function tellPictureAhead(url: string, picture: HTMLImageElement): void {
  if (picture === told) return
  told = picture
  post({ type: 'IMAGE_AHEAD', url, copy: picture.src.startsWith('data:') ? picture.src : undefined })
}
