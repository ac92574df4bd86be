import type { Rect } from '#draw/drawing'
import { clamp } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { getEffectiveStreamTextTheme } from '#model/stream/stream-themes'
import { placesAbovePlates } from './above-plates'

/** The small window of the stream, in pixels. */
export interface PipWindow extends Rect {
  radius: number
  borderW: number
}

const RIM = 8

/** The window where the operator placed it, lifted by this part of the height. */
export function getStreamPipPixelRect(w: number, h: number, config: Readonly<StreamOutputConfig>, lift = 0): PipWindow {
  const scale = clamp(Number(config.presPipScale) || 0.42, 0.18, 0.85)
  const [width, height] = [Math.round(w * scale), Math.round(h * scale)]
  const within = (centrePct: number, size: number, frame: number) =>
    Math.max(RIM, Math.min(frame - size - RIM, Math.round((centrePct / 100) * frame - size / 2)))
  const y = within(config.presPipY, height, h)
  return {
    x: within(config.presPipX, width, w),
    y: lift > 0.001 ? Math.max(RIM, Math.round(y - lift * h)) : y,
    w: width,
    h: height,
    radius: (config.presPipRadius * h) / 720,
    borderW: (config.presPipBorderW * h) / 720,
  }
}

const H = 720

/** Where texts on the stream begin, in a frame 720 high. */
function topOfTexts(live: Readonly<ShownState>): number | undefined {
  const { active, closing, masterFadeAlpha, itemType, streamThemeId } = live.liveWorshipState
  if (active && !closing && masterFadeAlpha > 0.05) {
    const { yPct = 85, boxStyle = 'none' } = getEffectiveStreamTextTheme(live, itemType, streamThemeId)
    const [pad, height] = boxStyle === 'none' ? [0.09, 0.13] : [0.13, 0.2]
    const usual = Math.min(0.8 * H, H * (yPct / 100 - pad))
    const [{ taken } = { taken: 0 }] = placesAbovePlates(1280, H, live)
    return taken > 0 ? Math.min(usual, H * (1 - taken / 100 - height)) : usual
  }
  return live.masterOverlaysEnabled && live.activeOverlayIds.length > 0 ? 0.72 * H : undefined
}

/** How far the window has to rise to make room for texts, as a part of the height. */
function computeTargetPipDodgeLiftNorm(live: Readonly<ShownState>): number {
  const top = live.streamOutputConfig.presPipAutoDodgeText ? topOfTexts(live) : undefined
  if (top === undefined) return 0
  const gap = 14
  const { y, h } = getStreamPipPixelRect(1280, H, live.streamOutputConfig)
  return clamp(y + h - (top - gap), 0, Math.max(0, y - gap)) / H
}

/** Lets the window glide to where it has to be. All that this window of the program draws shares its place. */
export function stepPipLift(live: ShownState, dt: number): void {
  live.pipLift += (computeTargetPipDodgeLiftNorm(live) - live.pipLift) * (1 - Math.exp((-9.5 * dt) / 1000))
}
