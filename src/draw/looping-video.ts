import { chance } from '#model/basics/chance'
import { page } from './page'
import { patient } from './patient-player'

/** A clip that is sent back just before its end never shows the gap of the decoder starting over. */
const HEADROOM = 0.045

export function wrapBeforeEnd(video: HTMLVideoElement, trimIn = 0): void {
  const { duration } = video
  if (!video.loop || video.seeking || !(duration > 0.6) || video.currentTime < duration - HEADROOM) return
  seek(video, trimIn * duration + 0.005)
}

/** A refused jump is tried again with the next frame. */
export function seek(video: HTMLMediaElement, seconds: number): void {
  try {
    video.currentTime = seconds
  } catch {}
}

export const hasFrame = ({ readyState, seeking, error }: HTMLVideoElement): boolean =>
  readyState >= 2 && !seeking && !error

/** Videos that no picture has asked for during so many milliseconds rest: decoding them would slow down those on air. */
const REST_AFTER = 3000
/** So many videos stay ready to run again; each holds about 20 MB. */
const READY = 12

const loops = new Map<string, { video: HTMLVideoElement; askedForAt: number }>()
let isWatching = false

function restUnseen(): void {
  const playing = [...loops.values()].filter(({ video }) => !video.paused)
  for (const { video, askedForAt } of playing) {
    if (chance.monotonic() - askedForAt >= REST_AFTER) video.pause()
  }
  forgetOldest()
  isWatching = playing.length > 0
  if (isWatching) setTimeout(restUnseen, REST_AFTER)
}

function forgetOldest(): void {
  const resting = [...loops].filter(([, { video }]) => video.paused)
  resting.sort(([, a], [, b]) => a.askedForAt - b.askedForAt)
  for (const [address, { video }] of resting.slice(0, Math.max(0, loops.size - READY))) {
    loops.delete(address)
    video.removeAttribute('src')
    video.load()
  }
}

/** A silent player of a stored address that starts over by itself. */
export function loopingVideo(address: string): HTMLVideoElement {
  const video = patient(document.createElement('video'))
  Object.assign(video, { loop: true, muted: true, playsInline: true, disablePictureInPicture: true })
  video.src = page.mediaAddress(address)
  return video
}

/** The running video of this address, one for all layers that show it. Ask for it with every frame. */
export function runningLoop(address: string): HTMLVideoElement {
  let loop = loops.get(address)
  if (!loop) {
    loop = { video: loopingVideo(address), askedForAt: 0 }
    // Its file may be back later.
    loop.video.onerror = () => setTimeout(() => loops.delete(address), REST_AFTER)
    loops.set(address, loop)
  }
  loop.askedForAt = chance.monotonic()
  if (loop.video.paused) loop.video.play().catch(() => {})
  if (!isWatching) {
    isWatching = true
    setTimeout(restUnseen, REST_AFTER)
  }
  return loop.video
}
