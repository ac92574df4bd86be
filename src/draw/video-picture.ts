import { chance } from '#model/chance'
import { hasFrame } from './looping-video'
import { createSurface, resetSurface, type Surface } from './surface'

interface LastPicture extends Surface {
  address: string
  /** The position of the video when it was copied, and the moment. */
  position: number
  copiedAt: number
  /** Whether the video has shown another frame since. */
  isPast: boolean
}

/** Milliseconds after which the copy of a running video is past in any case: hidden windows hear of no frames. */
const LONGEST = 100

/** Each copy of a frame of 1080p takes 10 ms and more without a graphics card, and several monitors show it. */
function noteFrames(video: HTMLVideoElement, last: LastPicture): void {
  video.requestVideoFrameCallback(() => {
    last.isPast = true
    noteFrames(video, last)
  })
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

  const copy = { address, position: video.currentTime, copiedAt: chance.monotonic(), isPast: false }
  const isCurrent =
    last?.address === address &&
    !last.isPast &&
    (last.position === copy.position || copy.copiedAt - last.copiedAt < LONGEST)
  if (isCurrent) return last.canvas

  const picture = last ?? { ...createSurface(videoWidth, videoHeight), ...copy }
  if (!last) {
    lastPictures.set(video, picture)
    noteFrames(video, picture)
  }
  resetSurface(picture, videoWidth, videoHeight)
  picture.ctx.drawImage(video, 0, 0)
  Object.assign(picture, copy)
  return picture.canvas
}
