/*
 * Advances the fades for one frame and collects the names of those that ended in it. The shared
 * fades run first and head the list; carousel, media and slides follow, each behind its own guard.
 * Carousel and deck records are replaced by changed copies, while the media fade writes straight
 * into the live state.
 */
import { guarded } from '#draw/faults'
import { towards } from '#model/basics/arithmetic'
import type { ProgramMedia, ProgramState } from '#model/media/program-media'
import { type EndedFade, LONGEST_STEP, shareOfFade, stepFades } from './fades'

export type EndedProgramFade = EndedFade | 'media' | 'carousel' | 'presentation'

/** Moves on all fades of the console: those that every window has, and those of the media it plays. */
export function stepProgramFades(live: ProgramState, elapsed: number, longestStep = LONGEST_STEP): EndedProgramFade[] {
  const dt = Math.min(longestStep, elapsed)
  const step = shareOfFade(dt, live.transitionDuration)
  const ended: EndedProgramFade[] = stepFades(live, elapsed, longestStep)
  guarded('The move of a carousel', () => stepCarousel(live, dt) && ended.push('carousel'))
  guarded('The fade of media', () => stepMedia(live, step) && ended.push('media'))
  guarded('The fade of slides', () => stepPresentation(live, dt, step) && ended.push('presentation'))
  return ended
}

function stepCarousel(live: ProgramMedia, dt: number): boolean {
  const { carouselTransitionState: move } = live
  if (!move.active) return false
  const progress = Math.min(1, move.progress + shareOfFade(dt, move.durationMs))
  // Reaching 1 also clears the active flag, so the end is reported once and later frames stop at
  // the check above.
  live.carouselTransitionState = { ...move, progress, active: progress < 1 }
  return progress === 1
}

function stepMedia(live: ProgramMedia, step: number): boolean {
  // Only an explicit false hides the video; with no item, or none of this setting, it counts as
  // visible.
  const showsVideo = live.isEventVideoOnAir && live.activePgmVideoItem?.visualEnabled !== false
  const target = showsVideo || live.isEventImageOnAir ? 1 : 0
  live.eventVideoAlpha = towards(live.eventVideoAlpha, target, step)
  // Only a video marked as fading out reports an end. If something is on air again before that,
  // the alpha climbs back and nothing is reported.
  if (target === 1 || !live.isEventVideoFadingOut || live.eventVideoAlpha > 0.005) return false
  live.eventVideoAlpha = 0
  live.isEventVideoFadingOut = false
  return true
}

function stepPresentation(live: ProgramMedia, dt: number, step: number): boolean {
  const { livePresentationState: deck } = live
  if (!deck.active) return false
  if (deck.closing) {
    // The deck as a whole leaves by the switcher's duration; its own transition time governs only
    // the change between slides.
    const alpha = deck.alpha - step
    const isGone = alpha <= 0.005
    live.livePresentationState = isGone
      ? { ...deck, active: false, closing: false, alpha: 0, prevSlideUrl: '' }
      : { ...deck, alpha }
    return isGone
  }
  // A deck at rest keeps its record, so no copy is made on each frame.
  if (deck.alpha === 1 && deck.slideFadeAlpha === 1) return false
  // The slide before stays in the record: it is shown for as long as the next one has not loaded.
  live.livePresentationState = {
    ...deck,
    alpha: Math.min(1, deck.alpha + step),
    slideFadeAlpha: Math.min(1, deck.slideFadeAlpha + shareOfFade(dt, deck.transMs)),
  }
  return false
}
