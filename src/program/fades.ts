import { guarded } from '#draw/faults'
import { towards } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import { stepNotices } from './notices/motion'
import { stepPipLift } from './stream/pip-window'
import { stepStreamModes } from './stream/stream-layout'

/** A fade that came to its end in this frame; whoever started it cleans up. */
export type EndedFade = 'program' | 'worship'

/** A stall moves a fade by this much at the most, so that nobody sees it jump. */
export const LONGEST_STEP = 100

/** The part of a fade that passes in this time. One without a duration is a cut. */
export const shareOfFade = (dt: number, duration: number): number => (duration > dt ? dt / duration : 1)

/** Moves every fade on by the time since the last frame, in milliseconds, and answers which of them ended. */
export function stepFades(live: ShownState, elapsed: number, longestStep = LONGEST_STEP): EndedFade[] {
  const dt = Math.min(longestStep, elapsed)
  const step = shareOfFade(dt, live.transitionDuration)
  const masterStep = live.transitionType === 'cut' ? 1 : step
  const ended: EndedFade[] = []

  if (live.programTransition < 1) {
    live.programTransition = Math.min(1, live.programTransition + step)
    if (live.programTransition === 1) {
      live.prevProgramScene = null
      ended.push('program')
    }
  }
  stepCovers(live, masterStep)
  live.flashAlpha = Math.max(0, live.flashAlpha - dt / Math.max(50, live.flashDecayMs))
  guarded('The fade of overlays', () => stepOverlays(live, masterStep))
  guarded('The move of notices', () => stepNotices(live, dt))
  guarded('The fade of stream modes', () => stepStreamModes(live, dt))
  guarded('The lift of the small window', () => stepPipLift(live, dt))
  guarded('The fade of texts', () => stepWorship(live, dt) && ended.push('worship'))
  return ended
}

/** Beneath the black the logo comes and goes at once: nobody may see it on the way there, or on the way back to something else. */
function stepCovers(live: ShownState, step: number): void {
  const before = live.blackoutAlpha
  live.blackoutAlpha = towards(before, live.isBlackout ? 1 : 0, step)
  const isBlack = before === 1 || live.blackoutAlpha === 1
  const waitsForBlack = live.isBlackout && live.logoModeAlpha === 0
  const logoStep = isBlack ? 1 : waitsForBlack ? 0 : step
  live.logoModeAlpha = towards(live.logoModeAlpha, live.isLogoMode ? 1 : 0, logoStep)
}

function stepOverlays(live: ShownState, step: number): void {
  if (live.overlayAlphas.size === 0 && live.activeOverlayIds.length === 0) return
  for (const id of new Set([...live.overlayAlphas.keys(), ...live.activeOverlayIds])) {
    if (!live.presets.some((preset) => preset.id === id)) {
      live.overlayAlphas.delete(id)
      live.activeOverlayIds = live.activeOverlayIds.filter((active) => active !== id)
      continue
    }
    const target = live.masterOverlaysEnabled && live.activeOverlayIds.includes(id) ? 1 : 0
    const alpha = towards(live.overlayAlphas.get(id) ?? 0, target, step)
    if (target === 0 && alpha <= 0.002) live.overlayAlphas.delete(id)
    else live.overlayAlphas.set(id, alpha)
  }
}

function stepWorship(live: ShownState, dt: number): boolean {
  const { liveWorshipState: text } = live
  if (!text.active) return false
  const step = shareOfFade(dt, text.slideFadeMs)
  if (text.closing) {
    const masterFadeAlpha = text.masterFadeAlpha - step
    const isGone = masterFadeAlpha <= 0.005
    live.liveWorshipState = isGone
      ? { ...text, active: false, closing: false, masterFadeAlpha: 0, prevSlideObj: null }
      : { ...text, masterFadeAlpha }
    return isGone
  }
  if (text.masterFadeAlpha === 1 && text.slideFadeAlpha === 1) return false
  const slideFadeAlpha = Math.min(1, text.slideFadeAlpha + step)
  live.liveWorshipState = {
    ...text,
    masterFadeAlpha: Math.min(1, text.masterFadeAlpha + step),
    slideFadeAlpha,
    prevSlideObj: slideFadeAlpha === 1 ? null : text.prevSlideObj,
  }
  return false
}
