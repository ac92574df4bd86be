import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/shown-state'
import { getActiveWorshipTheme } from '#model/text-theme'
import type { LiveWorshipState } from '#model/worship-records'
import { hasNewScene } from '../new-scene'
import { drawSlideTextWithTheme } from './slide-text'

/** A passage tells where it stands, a text whom it is from. */
const referenceOf = ({ itemType, authorOrRef }: LiveWorshipState): string => (itemType === 'song' ? '' : authorOrRef)

/** So little of a text that comes in is not missed. */
const FAINT = 0.2

/** The slide on air, and the one before it while they change. Only the hall can do without the text. */
export function renderLiveWorshipSlide(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  isStream = false,
): void {
  const {
    hideMainText,
    closing,
    masterFadeAlpha,
    slideFadeAlpha,
    prevSlideObj,
    slides,
    slideIdx,
    themeId,
    autoStyleOverride,
  } = live.liveWorshipState
  if (slides.length === 0 || (hideMainText && !isStream)) return
  const look = {
    theme: getActiveWorshipTheme(live.worshipThemes, themeId),
    reference: referenceOf(live.liveWorshipState),
    styleOverride: autoStyleOverride,
    inOutProgress: masterFadeAlpha,
    stream: isStream ? { live } : undefined,
  }
  if (prevSlideObj && slideFadeAlpha < 0.999) {
    drawSlideTextWithTheme(ctx, w, h, prevSlideObj, { ...look, alpha: masterFadeAlpha * (1 - slideFadeAlpha) })
  }
  const alpha = masterFadeAlpha * slideFadeAlpha
  if (closing || alpha > FAINT || !hasNewScene())
    drawSlideTextWithTheme(ctx, w, h, slides[slideIdx], { ...look, alpha })
}
