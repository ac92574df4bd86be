import { hasFrame } from './looping-video'
import { createSurface, resetSurface, type Surface } from './surface'

interface LastPicture extends Surface {
  address: string
}

const lastPictures = new WeakMap<HTMLVideoElement, LastPicture>()

/**
 * What the video shows, and its last picture while it jumps or stalls: it would vanish for a moment with every round.
 * A video that never had a picture has none.
 */
export function videoPicture(video: HTMLVideoElement): HTMLCanvasElement | undefined {
  const { currentSrc: address, videoWidth, videoHeight } = video
  const last = lastPictures.get(video)
  if (!hasFrame(video) || !videoWidth) return last?.address === address ? last.canvas : undefined

  const surface = last ?? createSurface(videoWidth, videoHeight)
  resetSurface(surface, videoWidth, videoHeight)
  surface.ctx.drawImage(video, 0, 0)
  lastPictures.set(video, Object.assign(surface, { address }))
  return surface.canvas
}
