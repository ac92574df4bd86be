import type { Ctx } from '#draw/drawing'
import { wrapBeforeEnd } from '#draw/looping-video'
import { videoPicture } from '#draw/video-picture'
import { drawMediaVideoWithFit, type MediaFitSettings } from './media-fit'

/** Draws a looping video without a gap where it starts over. Answers whether there was anything to draw. */
export function drawVideoWithZeroGlitchCache(
  ctx: Ctx,
  w: number,
  h: number,
  video: HTMLVideoElement,
  settings: MediaFitSettings,
): boolean {
  wrapBeforeEnd(video)
  const picture = videoPicture(video)
  if (!picture) return false
  drawMediaVideoWithFit(ctx, w, h, picture, settings)
  return true
}
