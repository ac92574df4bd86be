import type { Ctx } from '#draw/drawing'
import type { ProgramState } from '#model/media/program-media'
import type { StreamChannel } from '#model/stream/stream-modes'
import { coverFrame, drawMediaVideoWithFit, type MediaFitSettings, type MediaSource } from '#scene/media-fit'
import { drawChange, drawFaded, type PaintAt, SEEN } from './moves'
import { drawVisualInStreamMode, fillsStream } from './stream/stream-layout'

/** The video and the loose picture on air, the lower one first. */
function mediaShown(live: Readonly<ProgramState>): { source: MediaSource; settings: MediaFitSettings }[] {
  const { activePgmVideoItem: videoItem, programVideoEl: video } = live
  const { activePgmImageItem: imageItem, activePgmImageEl: image } = live
  const shown = []
  const hasVideo = live.isEventVideoOnAir || live.isEventVideoFadingOut
  if (hasVideo && video && videoItem && videoItem.visualEnabled !== false) {
    shown.push({ source: video, settings: videoItem })
  }
  if (live.isEventImageOnAir && image && !imageItem?.pinAsOverlay) {
    shown.push({ source: image, settings: imageItem ?? {} })
  }
  return shown
}

/** A carousel has a place of its own in the stream, and so has what it leaves on air. */
function mediaChannel(live: Readonly<ProgramState>): StreamChannel {
  const image = live.isEventImageOnAir && !live.activePgmImageItem?.pinAsOverlay
  const onTop = image ? live.activePgmImageItem : live.activePgmVideoItem
  return onTop?.isAnnouncement ? 'carousel' : 'media'
}

/** Whether media lie over the whole picture, so that nobody sees what is below. */
export const mediaCoverAll = (live: Readonly<ProgramState>, isStream: boolean): boolean =>
  live.eventVideoAlpha >= 1 &&
  !live.carouselTransitionState.active &&
  (!isStream || fillsStream(live, mediaChannel(live))) &&
  mediaShown(live).some(({ source, settings }) => coverFrame(source, settings))

/** The media on air, with the carousel's move from one to the next. */
export function drawProgramMedia(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  isStream: boolean,
): void {
  if (live.eventVideoAlpha <= SEEN) return
  const shown = mediaShown(live)
  if (shown.length === 0) return

  const paintContent: PaintAt = (...frame) => {
    for (const { source, settings } of shown) drawMediaVideoWithFit(...frame, source, settings)
  }
  const { active, progress, type, prevSnapshotCanvas } = live.carouselTransitionState
  const paint: PaintAt =
    active && progress < 0.999 && prevSnapshotCanvas && type !== 'cut'
      ? (target, width, height) =>
          drawChange(
            { ctx: target, w: width, h: height },
            type,
            Math.max(0, progress),
            (on) => on.drawImage(prevSnapshotCanvas, 0, 0, width, height),
            paintContent,
          )
      : paintContent

  drawFaded({ ctx, w, h }, live.eventVideoAlpha, (on) => {
    if (isStream) drawVisualInStreamMode(on, w, h, live, mediaChannel(live), paint)
    else paint(on, w, h)
  })
}

/** A picture pinned above the program. */
export function drawPinnedImage(ctx: Ctx, w: number, h: number, live: Readonly<ProgramState>): void {
  const { activePgmImageItem: item, activePgmImageEl: image } = live
  if (!live.isEventImageOnAir || !item?.pinAsOverlay || !image) return
  ctx.save()
  ctx.globalAlpha = Math.max(0.02, live.eventVideoAlpha)
  drawMediaVideoWithFit(ctx, w, h, image, { ...item, isSeeThrough: true })
  ctx.restore()
}
