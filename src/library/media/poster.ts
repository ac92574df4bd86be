import { patient } from '#draw/patient-player'
import { borrowSurface, giveBack } from '#draw/surface'
import { knownLength } from '#model/media/clip-times'
import { mediaAddress } from '#model/media/media-address'
import { THUMBNAIL } from './thumbnail'

const happens = (video: HTMLVideoElement, event: string, patience: number) =>
  new Promise<void>((resolve, reject) => {
    video.addEventListener(event, () => resolve(), { once: true })
    video.addEventListener('error', () => reject(video.error), { once: true })
    setTimeout(reject, patience, new Error('The video takes too long.'))
  })

/** Milliseconds. A video says that it has a picture a moment before it can be drawn; a hidden window never hears that it can. */
const LONGEST_WAIT = 1000

/** Opens a file as far as its length. Its decoder is free again at once, and not when somebody clears up. */
async function withClip<T>(
  url: string,
  patience: number,
  look: (video: HTMLVideoElement, duration: number) => T,
): Promise<Awaited<T>> {
  const video = Object.assign(patient(document.createElement('video')), {
    muted: true,
    playsInline: true,
    preload: 'metadata',
  })
  try {
    video.src = mediaAddress(url)
    await happens(video, 'loadedmetadata', patience)
    return await look(video, knownLength(video.duration))
  } finally {
    video.removeAttribute('src')
    video.load()
  }
}

export const lengthOfClip = (url: string, patience: number): Promise<number> =>
  withClip(url, patience, (_, duration) => duration)

interface Poster {
  duration: number
  /** A file may call itself a video and have sound alone; then there is none. */
  thumbDataUrl?: string
}

/**
 * A still of a video from near its beginning, unless it is known. Fails for what no player can open, and for what
 * needs more milliseconds than `patience` for a step.
 */
export const posterOf = (url: string, patience: number, known?: string): Promise<Poster> =>
  withClip(url, patience, async (video, duration) => {
    if (video.videoWidth === 0) return { duration }
    if (known) return { duration, thumbDataUrl: known }
    const isSeeked = happens(video, 'seeked', patience)
    const isShown = new Promise((resolve) => video.requestVideoFrameCallback(resolve))
    video.currentTime = duration > 0.2 ? Math.min(1, 0.15 * duration) : 0.1
    await isSeeked
    await Promise.race([isShown, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))])
    const surface = borrowSurface(...THUMBNAIL)
    surface.ctx.drawImage(video, 0, 0, ...THUMBNAIL)
    const thumbDataUrl = surface.canvas.toDataURL('image/jpeg', 0.75)
    giveBack(surface)
    return { duration, thumbDataUrl }
  })
