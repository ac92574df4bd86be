/** A clip that is sent back just before its end never shows the gap of the decoder starting over. */
const HEADROOM = 0.045

export function wrapBeforeEnd(video: HTMLVideoElement, trimIn = 0): void {
  const { duration } = video
  if (!video.loop || video.seeking || !(duration > 0.6) || video.currentTime < duration - HEADROOM) return
  seek(video, trimIn * duration + 0.005)
}

/** A refused jump is tried again with the next frame. */
export function seek(video: HTMLVideoElement, seconds: number): void {
  try {
    video.currentTime = seconds
  } catch {}
}

export const hasFrame = (video: HTMLVideoElement): boolean => video.readyState >= 2 && !video.seeking
