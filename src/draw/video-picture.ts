import { chance } from '#model/chance'
import { hasGraphicsCard } from './graphics-card'
import { hasFrame } from './looping-video'
import { borrowSurface, giveBack, resetSurface, type Surface } from './surface'

interface LastPicture extends Surface {
  address: string
  /** The position of the video when it was copied, and the moment. */
  position: number
  copiedAt: number
  /** Whether the video has shown another frame since. */
  isPast: boolean
  /** When a drawing last asked for it. */
  askedForAt: number
  /** What frames are converted into. */
  pixels?: ImageData
  /** Where the browser calls when the video has its next frame. */
  nextFrame: number
}

const lastPictures = new WeakMap<HTMLVideoElement, LastPicture>()

/** Milliseconds after which the copy of a running video is past in any case. */
const LONGEST = 100

/** Milliseconds after which nobody looks at a video any more. A busy window asks rarely, and drawing frames would keep it busy. */
const UNSEEN = 500

/** Milliseconds for a large frame. */
const SLOW = 4
const LARGE = 500_000

/** How many frames in a row were drawn slowly. A graphics card needs a few to make itself ready. */
let slowOnes = 0

/** Where no graphics card draws them, frames are converted in memory, in a fifth of the time. */
const isSlow = () => slowOnes > 3 || !hasGraphicsCard()

/** Several monitors show each frame, so it is copied once. */
function noteFrames(video: HTMLVideoElement, last: LastPicture): void {
  last.nextFrame = video.requestVideoFrameCallback(() => {
    if (isSlow() && chance.monotonic() - last.askedForAt < UNSEEN) {
      convertFrame(video, last).catch(() => {
        last.isPast = true
      })
    } else {
      last.isPast = true
    }
    noteFrames(video, last)
  })
}

/** Rejects frames that have to be turned or stretched as well. */
async function convertFrame(video: HTMLVideoElement, last: LastPicture): Promise<void> {
  const { copiedAt, canvas } = last
  const frame = new VideoFrame(video)
  try {
    const { visibleRect, rotation } = frame as VideoFrame & { rotation?: number }
    const isPlain = rotation === 0 && visibleRect?.width === canvas.width && visibleRect.height === canvas.height
    if (!isPlain) throw new Error('This frame is not shown as it is stored')
    const copy = { address: video.currentSrc, position: video.currentTime, isPast: false }
    const { width, height } = canvas
    if (last.pixels?.width !== width || last.pixels.height !== height) last.pixels = new ImageData(width, height)
    const { pixels } = last
    await frame.copyTo(pixels.data, { format: 'RGBA' })
    // Meanwhile another frame was drawn, or the video let go of its file.
    if (last.copiedAt !== copiedAt || lastPictures.get(video) !== last) return
    last.ctx.putImageData(pixels, 0, 0)
    Object.assign(last, copy, { copiedAt: chance.monotonic() })
  } finally {
    frame.close()
  }
}

/** Browsers keep each player that ever sounded: its picture would stay in memory, too. */
function forgetWhenEmptied(video: HTMLVideoElement, last: LastPicture): void {
  const forget = () => {
    video.cancelVideoFrameCallback(last.nextFrame)
    lastPictures.delete(video)
    giveBack(last)
  }
  video.addEventListener('emptied', forget, { once: true })
}

/**
 * What the video shows, and its last picture while it jumps or stalls: it would vanish for a moment with every round.
 * A video that never had a picture has none.
 */
export function videoPicture(video: HTMLVideoElement): HTMLCanvasElement | undefined {
  const { currentSrc: address, videoWidth, videoHeight } = video
  const last = lastPictures.get(video)
  const now = chance.monotonic()
  if (last) last.askedForAt = now
  if (!hasFrame(video) || !videoWidth) return last?.address === address ? last.canvas : undefined

  const copy = { address, position: video.currentTime, copiedAt: now, isPast: false }
  const isCurrent =
    last?.address === address && !last.isPast && (last.position === copy.position || now - last.copiedAt < LONGEST)
  if (isCurrent) return last.canvas

  const picture = last ?? {
    ...borrowSurface(videoWidth, videoHeight),
    ...copy,
    askedForAt: now,
    nextFrame: 0,
  }
  if (!last) {
    lastPictures.set(video, picture)
    noteFrames(video, picture)
    forgetWhenEmptied(video, picture)
  }
  resetSurface(picture, videoWidth, videoHeight)
  const start = performance.now()
  picture.ctx.drawImage(video, 0, 0)
  if (videoWidth * videoHeight >= LARGE) slowOnes = performance.now() - start > SLOW ? slowOnes + 1 : 0
  Object.assign(picture, copy)
  return picture.canvas
}
