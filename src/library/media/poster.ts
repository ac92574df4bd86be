import { createSurface } from '#draw/surface'
import { mediaAddress } from '#model/media-address'

export interface Poster {
  thumbDataUrl: string
  duration: number
  /** A file may call itself a video and have sound alone. */
  hasPicture: boolean
}

const PATIENCE = 2800
const [W, H] = [240, 135]

const happens = (video: HTMLVideoElement, event: string) =>
  new Promise<void>((resolve, reject) => {
    video.addEventListener(event, () => resolve(), { once: true })
    video.addEventListener('error', () => reject(video.error), { once: true })
    setTimeout(reject, PATIENCE, new Error('The video takes too long.'))
  })

/** A still of a video from near its beginning. Fails for what no player can open. */
export async function posterOf(url: string): Promise<Poster> {
  const video = Object.assign(document.createElement('video'), { muted: true, playsInline: true, preload: 'metadata' })
  try {
    video.src = mediaAddress(url)
    await happens(video, 'loadedmetadata')
    const duration = Number.isFinite(video.duration) ? video.duration : 0
    if (video.videoWidth === 0) return { thumbDataUrl: '', duration, hasPicture: false }
    const isSeeked = happens(video, 'seeked')
    video.currentTime = duration > 0.2 ? Math.min(1, 0.15 * duration) : 0.1
    await isSeeked
    const { canvas, ctx } = createSurface(W, H)
    ctx.drawImage(video, 0, 0, W, H)
    return { thumbDataUrl: canvas.toDataURL('image/jpeg', 0.75), duration, hasPicture: true }
  } finally {
    // Its decoder is free at once, and not when somebody clears up.
    video.removeAttribute('src')
    video.load()
  }
}
