import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import type { ShownState } from '#model/shown-state'
import { renderLivePresentationLayer } from './decks/draw-deck'
import { drawMainScreenLiveNotices } from './notices/notices'
import { renderLiveWorshipSlide } from './slide-text/live-slide'
import { drawSlideTextWithTheme } from './slide-text/slide-text'
import { getActiveStreamBgMaskSettings } from './stream/background-mask'
import { renderStreamChannelBug } from './stream/channel-logo'
import { renderBackgroundWithLowerThirdMask } from './stream/masked-background'
import { drawVisualInStreamMode } from './stream/stream-layout'

type Step = (ctx: Ctx, w: number, h: number, live: Readonly<ShownState>, time: number, isStream: boolean) => void

/**
 * The steps of the program picture that have folders of their own below this one. They are imported here,
 * so that every window draws them alike; a step that isn't built yet is missing in all of them.
 */
export interface ProgramSteps {
  drawWorshipText?: Step
  drawSlideText?: typeof drawSlideTextWithTheme
  drawPresentation?: Step
  /** A settled notice is shown fully in, without its entrance. */
  drawNotices?: (...frame: [...Parameters<Step>, isSettled?: boolean]) => void
  drawChannelLogo?: Step
  /** Puts media where the stream wants them: over all, in a small window, or nowhere. */
  drawInStreamLayout?: typeof drawVisualInStreamMode
  /** The mask that the stream asks for. */
  streamMask?: typeof getActiveStreamBgMaskSettings
  drawMaskedBackground?: typeof renderBackgroundWithLowerThirdMask
}

export const programSteps: ProgramSteps = {
  drawWorshipText: (ctx, w, h, live, _time, isStream) => renderLiveWorshipSlide(ctx, w, h, live, isStream),
  drawSlideText: drawSlideTextWithTheme,
  drawNotices: drawMainScreenLiveNotices,
  drawPresentation: (ctx, w, h, live, _time, isStream) => renderLivePresentationLayer(ctx, w, h, live, isStream),
  drawChannelLogo: renderStreamChannelBug,
  drawInStreamLayout: drawVisualInStreamMode,
  streamMask: getActiveStreamBgMaskSettings,
  drawMaskedBackground: renderBackgroundWithLowerThirdMask,
}

export const drawStep = (
  name: 'drawWorshipText' | 'drawPresentation' | 'drawNotices' | 'drawChannelLogo',
  ...frame: Parameters<Step>
): void => drawPart(frame[0], name, () => programSteps[name]?.(...frame))
