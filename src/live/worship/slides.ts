import { broadcastState } from '#live/windows/live-sync'
import { clamp } from '#model/basics/arithmetic'
import type { PreviewWorshipItem } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { launchPrepared } from './go-live'

/** A crossfade that runs, but has nothing to show yet. */
const STARTED = 0.01

function showSlide(index: number): void {
  const live = state.liveWorshipState
  state.liveWorshipState = {
    ...live,
    prevSlideObj: live.slides[live.slideIdx] ?? null,
    slideIdx: index,
    slideFadeAlpha: STARTED,
  }
  actions.resetAutoBarsPhaseOnSlideChange?.()
  raise('worship')
  broadcastState()
}

/** Moves on air by so many slides, up to the first or last one. */
export function stepWorshipSlide(delta: number): void {
  const { active, slides, slideIdx, title } = state.liveWorshipState
  const next = clamp(slideIdx + delta, 0, slides.length - 1)
  if (!active || slides.length === 0 || next === slideIdx) return
  showSlide(next)
  emitInternalEventForAutomation('on_song_slide', { name: title, slide: next + 1 })
}

/** Shows a slide of what is on air. What is only prepared, or on its way out, goes on air first, from that slide. */
export function jumpToWorshipSlide(press: Press, sIdx: number, prepared: PreviewWorshipItem | null = null): void {
  const { active, closing, refId, slides, slideIdx } = state.liveWorshipState
  if (prepared && (!active || closing || refId !== prepared.refId)) {
    launchPrepared(press, prepared, sIdx)
    return
  }
  if (!active || !slides[sIdx]) return
  // The second half of a double click must not fade the slide anew.
  if (sIdx !== slideIdx) showSlide(sIdx)
  actions.goesOnAir?.(press, 'chosenSlide')
}
