import { chance } from '#model/basics/chance'
import { askWorker, lastingWorker } from './ask-worker'
import type { FrameToConvert } from './frame-converter'
import { hasGraphicsCard } from './graphics-card'
import { hasFrame } from './looping-video'
import { borrowSurface, giveBack, prepareForFilms, resetSurface, type Surface } from './surface'

interface LastPicture extends Surface {
  /** None until the first picture is there. */
  address: string
  /** The position of the video when it was copied, and the moment. */
  position: number
  copiedAt: number
  /** Whether the video has shown another frame since. */
  isPast: boolean
  /** When a drawing last asked for it. */
  askedForAt: number
  /** The frame that is being converted. */
  onItsWay?: Promise<void>
  /** Frames that have to be turned or stretched as well are drawn. */
  isOdd: boolean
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

/** Where no graphics card draws them, frames are converted in memory: a tenth of the time, and a hundredth for the first one. */
const areConverted = () => slowOnes > 3 || !hasGraphicsCard()

const converter = lastingWorker(() => new Worker(new URL('./frame-converter.ts', import.meta.url), { type: 'module' }))

type Pixels = FrameToConvert['pixels']

/** What frames are converted into. New memory takes longer than the frame itself. */
const spares: Pixels[] = []
/** As many as videos run together. */
const MOST_SPARES = 3

function keepSpare(pixels: Pixels): void {
  spares.push(pixels)
  if (spares.length > MOST_SPARES) spares.shift()
}

function convertedPixels(frame: VideoFrame, w: number, h: number): Promise<Pixels> {
  const size = 4 * w * h
  const place = spares.findIndex(({ length }) => length === size)
  const [pixels = new Uint8ClampedArray(size)] = place < 0 ? [] : spares.splice(place, 1)
  return askWorker(converter(), { frame, pixels } satisfies FrameToConvert, [frame, pixels.buffer])
}

/** Converts an empty frame, as large as those of most films: the first one takes ten times as long as any later one. Their pictures need memory, too. */
export async function prepareVideoPictures(): Promise<void> {
  if (!areConverted()) return
  const [w, h] = [1920, 1080]
  const format = { format: 'I420', codedWidth: w, codedHeight: h, timestamp: 0 } as const
  keepSpare(await convertedPixels(new VideoFrame(new Uint8Array(1.5 * w * h), format), w, h))
  prepareForFilms(w, h)
}

async function convertFrame(video: HTMLVideoElement, last: LastPicture): Promise<void> {
  const copy = { address: video.currentSrc, position: video.currentTime, isPast: false }
  const { videoWidth: w, videoHeight: h } = video
  const frame = new VideoFrame(video)
  const { visibleRect, rotation } = frame as VideoFrame & { rotation?: number }
  last.isOdd = rotation !== 0 || visibleRect?.width !== w || visibleRect.height !== h
  if (last.isOdd) {
    frame.close()
    return
  }
  const pixels = await convertedPixels(frame, w, h)
  // Meanwhile the video may have let go of its file.
  if (lastPictures.get(video) === last) {
    const { canvas, ctx } = last
    // Nobody has copied from the first one yet, and the memory of another would take as long as a picture.
    const surface = last.address ? borrowSurface(w, h) : { canvas, ctx }
    surface.ctx.putImageData(new ImageData(pixels, w, h), 0, 0)
    if (last.address) giveBack({ canvas, ctx })
    Object.assign(last, copy, surface, { copiedAt: chance.monotonic() })
  }
  keepSpare(pixels)
}

/** One frame after the other. */
function convert(video: HTMLVideoElement, last: LastPicture): void {
  last.onItsWay ??= convertFrame(video, last)
    .catch((error: DOMException) => {
      // It may say that it has a frame a moment before it does.
      last.isOdd = error.name !== 'InvalidStateError'
    })
    .finally(() => {
      last.onItsWay = undefined
    })
}

/** Several monitors show each frame, so it is copied once. */
function noteFrames(video: HTMLVideoElement, last: LastPicture): void {
  last.nextFrame = video.requestVideoFrameCallback(() => {
    last.isPast = true
    if (areConverted() && !last.isOdd && chance.monotonic() - last.askedForAt < UNSEEN) convert(video, last)
    noteFrames(video, last)
  })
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

function firstPicture(video: HTMLVideoElement): LastPicture {
  const surface = borrowSurface(video.videoWidth, video.videoHeight)
  const none = { address: '', position: 0, copiedAt: 0, isPast: true, askedForAt: 0, isOdd: false, nextFrame: 0 }
  const picture = { ...surface, ...none }
  lastPictures.set(video, picture)
  noteFrames(video, picture)
  forgetWhenEmptied(video, picture)
  return picture
}

/**
 * What the video shows, and its last picture while it jumps, stalls or is being converted: it would vanish for a moment
 * with every round. A video that never had a picture has none.
 */
export function videoPicture(video: HTMLVideoElement): HTMLCanvasElement | undefined {
  const { currentSrc: address, videoWidth, videoHeight } = video
  const known = lastPictures.get(video)
  const hasNew = hasFrame(video) && videoWidth > 0
  if (!known && !hasNew) return undefined
  const last = known ?? firstPicture(video)
  const now = chance.monotonic()
  last.askedForAt = now
  const position = video.currentTime
  const isKnown = last.address === address
  const isCurrent = isKnown && !last.isPast && (last.position === position || now - last.copiedAt < LONGEST)
  if (!hasNew || isCurrent) return isKnown ? last.canvas : undefined

  if (areConverted() && !last.isOdd) {
    convert(video, last)
    return isKnown ? last.canvas : undefined
  }
  resetSurface(last, videoWidth, videoHeight)
  const start = performance.now()
  last.ctx.drawImage(video, 0, 0)
  if (videoWidth * videoHeight >= LARGE) slowOnes = performance.now() - start > SLOW ? slowOnes + 1 : 0
  Object.assign(last, { address, position, copiedAt: now, isPast: false })
  return last.canvas
}

/** Has the first picture of a video ready before it is to be shown. */
export async function loadVideoPicture(video: HTMLVideoElement): Promise<void> {
  // Browsers tell of the first frame before they hand it out.
  if (!hasFrame(video)) await new Promise((resolve) => video.addEventListener('canplay', resolve, { once: true }))
  if (!videoPicture(video)) await lastPictures.get(video)?.onItsWay
}
