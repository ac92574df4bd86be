import type { Ctx } from '#draw/drawing'
import type { ShownState } from '#model/desk/shown-state'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { LiveWorshipState, Slide } from '#model/songs/worship-records'
import { hasNewScene } from '../new-scene'
import { placesAbovePlates } from '../stream/above-plates'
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
  const theme = getActiveWorshipTheme(live.worshipThemes, themeId)
  const isBefore = prevSlideObj && slideFadeAlpha < 0.999
  const alpha = masterFadeAlpha * slideFadeAlpha
  const isNow = closing || alpha > FAINT || !hasNewScene()
  for (const { taken, share } of isStream ? placesAbovePlates(w, h, live) : [{ taken: 0, share: 1 }]) {
    const draw = (slide: Slide | undefined, opacity: number) =>
      drawSlideTextWithTheme(ctx, w, h, slide, {
        theme,
        alpha: opacity * share,
        reference: referenceOf(live.liveWorshipState),
        styleOverride: autoStyleOverride,
        inOutProgress: masterFadeAlpha,
        stream: isStream ? { live, taken } : undefined,
      })
    if (isBefore) draw(prevSlideObj, masterFadeAlpha * (1 - slideFadeAlpha))
    if (isNow) draw(slides[slideIdx], alpha)
  }
}
