import type { Ctx } from '#core/draw/drawing'
import { drawPart } from '#core/draw/faults'
import type { ShownState } from '#core/model/shown-state'
import type { StreamMode, StreamTextTheme } from '#core/model/stream-records'
import type { BackgroundMask, WorshipTheme } from '#core/model/text-theme'
import type { Slide } from '#core/model/worship-records'
import type { PaintAt } from './moves'

/** The shape inside which the background stays to be seen; lengths in percent of the frame. */
export interface MaskShape {
  mode: BackgroundMask
  heightPct: number
  bottomPct: number
  marginXPct: number
  radius: number
  opacity: number
  borderW: number
  borderColor: string
}

type Step = (ctx: Ctx, w: number, h: number, live: Readonly<ShownState>, time: number, isStream: boolean) => void

/**
 * The steps of the program picture that other folders know how to draw. Each page puts in what it has;
 * a step that is missing is left out of the picture.
 */
export interface ProgramSteps {
  drawWorshipText?: Step
  /** One slide as the main output shows it. */
  drawSlideText?: (
    ctx: Ctx,
    w: number,
    h: number,
    slide: Slide,
    theme: WorshipTheme,
    reference: string,
    styleOverride: string,
  ) => void
  drawPresentation?: Step
  /** A settled notice is shown fully in, without its entrance. */
  drawNotices?: (...frame: [...Parameters<Step>, isSettled?: boolean]) => void
  drawChannelLogo?: Step
  /** Puts media where the stream wants them: over all, in a small window, or nowhere. */
  drawInStreamLayout?: (
    ctx: Ctx,
    w: number,
    h: number,
    mode: StreamMode,
    paint: PaintAt,
    channel: 'media' | 'carousel',
  ) => void
  /** The mask that the stream asks for. */
  streamMask?: (live: Readonly<ShownState>, hasActivity: boolean, forcedTheme?: StreamTextTheme) => MaskShape
  drawMaskedBackground?: (ctx: Ctx, w: number, h: number, paint: PaintAt, shape: MaskShape) => void
}

export const programSteps: ProgramSteps = {}

export const drawStep = (
  name: 'drawWorshipText' | 'drawPresentation' | 'drawNotices' | 'drawChannelLogo',
  ...frame: Parameters<Step>
): void => drawPart(frame[0], name, () => programSteps[name]?.(...frame))
