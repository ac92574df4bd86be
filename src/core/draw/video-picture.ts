import { hasFrame } from './looping-video'
import { createSurface, resetSurface, type Surface } from './surface'

interface LastPicture extends Surface {
  address: string
  seconds: number
}

const lastPictures = new WeakMap<HTMLVideoElement, LastPicture>()

/**
 * What the video shows, and its last picture while it jumps or stalls: it would vanish for a moment with every round.
 * A video that never had a picture has none. All who draw it in one frame share the copy.
 */
export function videoPicture(video: HTMLVideoElement): HTMLCanvasElement | undefined {
  const { currentSrc: address, currentTime: seconds, videoWidth, videoHeight } = video
  const last = lastPictures.get(video)
  const isSame = last?.address === address
  if (!hasFrame(video) || !videoWidth) return isSame ? last.canvas : undefined
  if (isSame && last.seconds === seconds) return last.canvas

  const surface = last ?? createSurface(videoWidth, videoHeight)
  resetSurface(surface, videoWidth, videoHeight)
  surface.ctx.drawImage(video, 0, 0)
  lastPictures.set(video, Object.assign(surface, { address, seconds }))
  return surface.canvas
}
