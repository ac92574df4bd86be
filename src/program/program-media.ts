import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/shown-state'
import { drawMediaVideoWithFit } from '#scene/media-fit'
import { drawChange, drawFaded, type PaintAt, SEEN } from './moves'
import { programSteps } from './program-steps'

/** The video and the loose picture on air, with the carousel's move from one to the next. */
export function drawProgramMedia(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>, isStream: boolean): void {
  if (live.eventVideoAlpha <= SEEN) return
  const { activePgmVideoItem: videoItem, activePgmImageItem: imageItem, activePgmImageEl: image } = live
  const showsVideo =
    (live.isEventVideoOnAir || live.isEventVideoFadingOut) && videoItem !== null && videoItem.visualEnabled !== false
  const showsImage = live.isEventImageOnAir && !imageItem?.pinAsOverlay && image !== null
  if (!showsVideo && !showsImage) return

  const paintContent: PaintAt = (target, width, height) => {
    if (showsVideo && live.programVideoEl) drawMediaVideoWithFit(target, width, height, live.programVideoEl, videoItem)
    if (showsImage) drawMediaVideoWithFit(target, width, height, image, imageItem ?? {})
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
    if (!isStream || !programSteps.drawInStreamLayout) {
      paint(on, w, h)
      return
    }
    programSteps.drawInStreamLayout(on, w, h, live, live.folderSlideshowState.active ? 'carousel' : 'media', paint)
  })
}

/** A picture pinned above the program. */
export function drawPinnedImage(ctx: Ctx, w: number, h: number, live: Readonly<ShownState>): void {
  const { activePgmImageItem: item, activePgmImageEl: image } = live
  if (!live.isEventImageOnAir || !item?.pinAsOverlay || !image) return
  ctx.save()
  ctx.globalAlpha = Math.max(0.02, live.eventVideoAlpha)
  drawMediaVideoWithFit(ctx, w, h, image, { ...item, isSeeThrough: true })
  ctx.restore()
}
