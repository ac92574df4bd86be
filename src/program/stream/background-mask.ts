import { or } from '#model/basics/arithmetic'
import type { ShownState } from '#model/desk/shown-state'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { getEffectiveStreamTextTheme } from '#model/stream/stream-themes'
import { placesAbovePlates } from './above-plates'
import type { MaskShape } from './masked-background'

/** A text that is faded in less than this no longer tells how the background looks. */
const SHOWS = 0.02

/** The style that the uppermost overlay on air names for its plates. */
function themeOfOverlays(live: Readonly<ShownState>): StreamTextTheme | undefined {
  if (!live.masterOverlaysEnabled) return undefined
  for (const id of live.activeOverlayIds.toReversed()) {
    const overlay = live.presets.find((preset) => preset.id === id)
    const format = or(
      overlay?.streamFormatMode,
      or(overlay?.layers.find(({ type }) => type === 'placa_text')?.streamFormatMode, ''),
    )
    const theme = format.startsWith('sth_') && live.streamTextThemes.find((each) => each.id === format)
    if (theme) return theme
  }
  return undefined
}

function themeOfText(live: Readonly<ShownState>): StreamTextTheme {
  const { active, masterFadeAlpha, itemType, streamThemeId } = live.liveWorshipState
  return active && masterFadeAlpha > SHOWS
    ? getEffectiveStreamTextTheme(live, itemType, streamThemeId)
    : getEffectiveStreamTextTheme(live)
}

/** What lies behind a text goes up with it when a plate comes in below. */
const behindText = (live: Readonly<ShownState>, bottomPct: number): number =>
  placesAbovePlates(1280, 720, live).reduce((sum, { taken, share }) => sum + share * Math.max(bottomPct, taken), 0)

/** How much of the background the stream shows. Some styles keep it for the time when there is text or an overlay. */
export function getActiveStreamBgMaskSettings(
  live: Readonly<ShownState>,
  hasTextOrOverlay: boolean,
  forcedTheme?: StreamTextTheme,
): MaskShape {
  const ownTheme = forcedTheme ?? themeOfOverlays(live)
  const theme = ownTheme ?? themeOfText(live)
  const config = live.streamOutputConfig
  const bottomPct = theme.bgMaskBottomPct ?? config.bgMaskBottomPct
  const isAway = theme.bgMaskOnlyWhenText && !hasTextOrOverlay
  return {
    mode: isAway ? 'none_transparent' : or(theme.bgMaskMode, config.bgMaskMode),
    heightPct: theme.bgMaskHeightPct ?? config.bgMaskHeightPct,
    bottomPct: ownTheme || !live.liveWorshipState.active ? bottomPct : behindText(live, bottomPct),
    marginXPct: theme.bgMaskMarginXPct ?? config.bgMaskMarginXPct,
    radius: theme.bgMaskRadius ?? config.bgMaskRadius,
    opacity: theme.bgMaskOpacity ?? config.bgMaskOpacity,
    borderW: theme.bgMaskBorderW ?? config.bgMaskBorderW,
    borderColor: or(theme.bgMaskBorderColor, config.bgMaskBorderColor),
    stepsAside: true,
  }
}
