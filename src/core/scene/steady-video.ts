import type { Ctx } from '#core/draw/drawing'
import { hasFrame, wrapBeforeEnd } from '#core/draw/looping-video'
import { createSurface, resetSurface, type Surface } from '#core/draw/surface'
import { drawMediaVideoWithFit, type MediaFitSettings } from './media-fit'

interface LastFrame extends Surface {
  of?: HTMLVideoElement
}

const lastFrames = new Map<string, LastFrame>()

/**
 * Draws a looping video, and its last good frame while it jumps or stalls.
 * Answers whether there was one: a video that never had a frame draws nothing.
 */
export function drawVideoWithZeroGlitchCache(
  ctx: Ctx,
  w: number,
  h: number,
  video: HTMLVideoElement,
  settings: MediaFitSettings,
  key = 'default_vid',
): boolean {
  const last: LastFrame = lastFrames.get(key) ?? createSurface(w, h)
  lastFrames.set(key, last)

  wrapBeforeEnd(video)
  if (hasFrame(video) && video.videoWidth > 0) {
    resetSurface(last, w, h)
    drawMediaVideoWithFit(last.ctx, w, h, video, settings)
    last.of = video
  }
  if (last.of !== video) return false
  ctx.drawImage(last.canvas, 0, 0, w, h)
  return true
}
