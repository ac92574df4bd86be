/*
 * Turns a text theme and the stream's settings into the style of a subtitle. There are three
 * sources: the hall's theme, the settings laid over that theme, or a theme of the stream. Each is
 * first written as one theme for styleOfTheme to work out, and the result then gets its subtitle
 * layout, in percent of the frame.
 */
import { colourOr } from '#draw/sound-colour'
import { or } from '#model/basics/arithmetic'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import { amount, distance, nameOr } from './bounded'
import type { AnyTheme, SlideTextStyle, SubtitleLayout } from './slide-text-style'
import { styleOfTheme } from './style-of-theme'

type Theme = Partial<WorshipTheme>
type Settings = Partial<StreamOutputConfig>

/**
 * Spread first into each layout, so that a caller's own value for a field wins.
 */
const usual = ({ safeTextMarginY }: Settings) => ({
  maxLines: 2,
  isCompact: false,
  maxHeight: 28,
  bottomMargin: amount(safeTextMarginY, 5, 100),
})

/**
 * The larger margin wins: a width of 88 leaves (100 - 88) / 2 = 6 on either side, which a safe
 * margin of 10 would override.
 */
const sideMarginOf = ({ safeTextMarginX }: Settings, maxWidth: number | undefined): number =>
  Math.max(amount(safeTextMarginX, 5, 100), (100 - amount(maxWidth, 88, 100)) / 2)

/** What a text theme of the hall is on the stream. */
const onStream = (theme: Theme): AnyTheme => ({
  ...theme,
  mainSize: or(theme.streamSize, 30),
  lineSpacing: 1.22,
  letterSpacing: 0,
  align: 'center',
  boxStyle: theme.boxStyle || ((theme.boxOp ?? 0) > 0.02 ? 'fit' : 'lower_pill'),
  refPos: 'bottom_center',
  refOffsetY: 0,
})

function asSubtitle(
  theme: AnyTheme,
  unit: number,
  emphasis: string | undefined,
  subtitle: SubtitleLayout,
): SlideTextStyle {
  const style = styleOfTheme(theme, unit, emphasis)
  // The reference size of a hall theme is dropped, so that the reference goes by the size of the
  // subtitle instead.
  return { ...style, reference: { ...style.reference, size: undefined }, subtitle }
}

/** A subtitle in a text theme of the hall. */
export const subtitleOfTheme = (theme: Theme, settings: Settings, unit: number, emphasis?: string): SlideTextStyle =>
  asSubtitle(onStream(theme), unit, emphasis, { ...usual(settings), centreY: 84, sideMargin: 8 })

/** A subtitle as the stream's settings describe it, where no text theme of the stream is known. */
export function subtitleOfSettings(theme: Theme, settings: Settings, unit: number, emphasis?: string): SlideTextStyle {
  const { subtitleBoxStyle: shape } = settings
  // The fields after the spread replace those of the theme even when a setting is missing:
  // styleOfTheme then gets undefined, not the theme's value.
  const asSet: AnyTheme = {
    ...onStream(theme),
    mainSize: or(settings.subtitleSize, 30),
    align: settings.subtitleAlign,
    boxColor: settings.subtitleBoxColor,
    boxOp: settings.subtitleBoxOp,
    boxAccentColor: settings.subtitleAccentColor,
  }
  // With 'theme' or no shape at all, the box stays as onStream chose it, which is 'fit' or
  // 'lower_pill' where the theme names none.
  if (shape && shape !== 'theme') asSet.boxStyle = shape
  return asSubtitle(asSet, unit, emphasis, {
    ...usual(settings),
    isCompact: Boolean(settings.subtitleCompactLines),
    centreY: distance(settings.subtitleY, 85),
    sideMargin: sideMarginOf(settings, or(settings.subtitleMaxWidthPct, 88)),
  })
}

/** A subtitle in a text theme of the stream. Of the hall's theme only the entrance and the margins count. */
export function subtitleOfStreamTheme(
  own: Partial<StreamTextTheme>,
  { inOutAnim, marginX, marginLeft, marginRight, marginTop, marginBottom, marginY }: Theme,
  settings: Settings,
  unit: number,
): SlideTextStyle {
  // No emphasis is passed on here; the theme's own styleMode stands in for it. Where 0 has a
  // meaning, ?? keeps it: a boxOp of 0 stays 0, and a shadowBlur of 0 turns the shadow off, while
  // a missing one gives 12.
  const style = styleOfTheme(
    {
      ...{ inOutAnim, marginX, marginLeft, marginRight, marginTop, marginBottom, marginY },
      autoStyleMode: own.styleMode,
      font: nameOr(own.font, 'Montserrat'),
      fontWeight: own.fontWeight,
      mainSize: or(own.size, 30),
      lineSpacing: own.lineSpacing ?? 1.22,
      letterSpacing: own.letterSpacing,
      align: own.align,
      fillMode: own.fillMode,
      textColor: own.textColor,
      textColor2: own.textColor2,
      gradAngle: own.gradAngle,
      gradMid: own.gradMid,
      extrudeDepth: own.extrudeDepth,
      extrudeColor: colourOr(own.extrudeColor, '#0f172a'),
      glowBlur: own.textGlowBlur,
      glowColor: own.accentColor,
      strokeColor: own.strokeColor,
      strokeW: own.strokeW,
      shadowColor: own.shadowColor,
      shadowBlur: own.shadowBlur ?? 12,
      shadowEnabled: (own.shadowBlur ?? 12) > 0,
      shadowOffY: 3,
      boxStyle: or(own.boxStyle, 'none'),
      boxColor: own.boxColor,
      boxOp: own.boxOp ?? 0.85,
      boxAccentColor: own.accentColor,
      boxRadius: 14,
      boxBorderW: own.boxBorderW,
      refPos: own.refPos,
      refFont: own.refFont,
      refStyle: or(own.refStyle, 'pill_badge'),
      refSize: or(own.refSize, 19),
      refColor: colourOr(own.refColor, '#04131c'),
      refBgColor: colourOr(own.refBgColor, '#38bdf8'),
      refOffsetY: own.refOffsetY,
    },
    unit,
  )
  // These box values have no counterpart in the theme passed above, so they are added to the
  // finished style, with the blurs scaled from a picture 720 high to the surface. Unlike in
  // asSubtitle, the reference keeps the size that the theme gives it.
  return {
    ...style,
    hasStreamTheme: true,
    box: {
      ...style.box,
      shadow: amount(own.boxShadowBlur, 18, 150) * unit,
      glow: amount(own.boxGlowBlur, 0, 150) * unit,
      decoration: or(own.boxDecorStyle, 'accent_left'),
    },
    subtitle: {
      ...usual(settings),
      maxLines: or(own.maxLines, 3),
      isCompact: Boolean(own.compactLines),
      centreY: distance(own.yPct, 85),
      sideMargin: sideMarginOf(settings, own.maxWidthPct),
      maxHeight: own.boxStyle === 'none' ? 24 : 28,
    },
  }
}
