/*
 * Draws the picture on air onto a surface of master size and hands it to carouselTransitionState
 * as the outgoing side of a transition. run.ts calls it before it launches the next item, while
 * the state still names the old one. A single surface is kept and reused, so a new snapshot
 * replaces the pixels of the one before.
 */
import { isLoaded } from '#draw/pictures'
import { createSurface, resetSurface, type Surface } from '#draw/surface'
import type { OnAirMedia } from '#model/media/media-records'
import { masterSize } from '#outputs/master-size'
import { drawMediaVideoWithFit, type MediaSource } from '#scene/media-fit'
import { state } from '#state/state'

/** A transition of a frame or less is a cut. */
const SHORTEST = 15

function shownNow(): [picture: MediaSource, item: OnAirMedia] | undefined {
  const { isEventVideoOnAir, programVideoEl, activePgmVideoItem, isEventImageOnAir, activePgmImageEl } = state
  // From readyState 2 on, a video has a frame for its current position that can be drawn.
  if (isEventVideoOnAir && programVideoEl && programVideoEl.readyState >= 2) {
    return [programVideoEl, activePgmVideoItem ?? {}]
  }
  if (isEventImageOnAir && activePgmImageEl && isLoaded(activePgmImageEl)) {
    return [activePgmImageEl, state.activePgmImageItem ?? {}]
  }
  return undefined
}

let last: Surface | undefined

/** Keeps the last frame of what is on air, and begins to mix it with what comes next. */
export function captureCarouselOutgoingFrameSnapshot(): void {
  const { transMs = 300, transType = 'fade' } = state.folderSlideshowState
  if (transMs <= SHORTEST || transType === 'cut') {
    // A cut also ends a transition that is still running.
    state.carouselTransitionState = { ...state.carouselTransitionState, active: false }
    return
  }
  const shown = shownNow()
  if (!shown) return
  const [w, h] = masterSize(state)
  last ??= createSurface(w, h)
  resetSurface(last, w, h)
  drawMediaVideoWithFit(last.ctx, w, h, ...shown)
  state.carouselTransitionState = {
    active: true,
    progress: 0.01,
    type: transType,
    durationMs: transMs,
    prevSnapshotCanvas: last.canvas,
  }
}
