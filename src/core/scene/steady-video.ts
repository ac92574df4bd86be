import type { Ctx } from '#core/draw/drawing'
import { wrapBeforeEnd } from '#core/draw/looping-video'
import { videoPicture } from '#core/draw/video-picture'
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
  if (!videoPicture(video)) return false
  drawMediaVideoWithFit(ctx, w, h, video, settings)
  return true
}
