/*
 * Turns a text theme with optional fields into the full set of values that slides are laid out and
 * painted from. Theme values pass through small helpers that take a fallback and, for some
 * numbers, a limit. Lengths are then multiplied by unit, which is 1.5 for a picture 1080 high,
 * while margins, angles and opacities stay unscaled. Separate functions build the parts in which
 * one field decides about another: margins, shadow, box and reference.
 */
import { colorWithAlpha } from '#draw/colours'
import { colourOr } from '#draw/sound-colour'
import { or } from '#model/basics/arithmetic'
import { amount, distance, nameOr } from './bounded'
import type { AnyTheme, BoxStyle, ReferenceStyle, SlideTextStyle } from './slide-text-style'

/** The look that a text theme gives a slide in the hall. A unit is one pixel of a picture 720 high. */
export const styleOfTheme = (theme: AnyTheme, unit: number, emphasis?: string): SlideTextStyle => ({
  unit,
  hasStreamTheme: false,
  emphasis: emphasis || theme.autoStyleMode || 'ALL_CAPS',
  face: {
    family: nameOr(theme.font, 'Syne'),
    weight: or(theme.fontWeight, '800'),
    isItalic: theme.fontItalic,
    letterSpacing: distance(theme.letterSpacing, 0, 200) * unit,
  },
  size: textSize(or(theme.mainSize, 56), unit),
  lineGap: amount(theme.lineSpacing, 1.32, 10),
  align: or(theme.align, 'center'),
  valign: or(theme.valign, 'middle'),
  margins: marginsOf(theme),
  fill: {
    mode: or(theme.fillMode, 'solid'),
    colour: colourOr(theme.textColor, '#ffffff'),
    gradient: {
      to: colourOr(theme.textColor2, '#fbbf24'),
      angle: distance(theme.gradAngle, 90),
      middle: distance(theme.gradMid, 50),
    },
  },
  extrusion: {
    depth: Math.round(amount(theme.extrudeDepth, 0, 100) * unit),
    colour: colourOr(theme.extrudeColor, '#1e293b'),
    angle: distance(theme.extrudeAngle, 135),
  },
  glow: { blur: amount(theme.glowBlur, 0, 150) * unit, colour: colourOr(theme.glowColor, '#38bdf8') },
  outline: { width: amount(theme.strokeW, 0, 100) * unit, colour: colourOr(theme.strokeColor, '#000000') },
  shadow: shadowOf(theme, unit),
  box: boxOf(theme, unit),
  reference: referenceOf(theme, unit),
  entrance: theme.inOutAnim,
})

/**
 * Rounds after scaling, so 56 at a unit of 1.5 gives 84 pixels. On a tiny picture with a unit of
 * 0.1 it would give 6, and the floor of 9 pixels takes over.
 */
const textSize = (size: number, unit: number): number => Math.max(9, Math.round(amount(size, 30, 720) * unit))

/**
 * Margins are percentages of the frame, which is why no unit is applied here. The layout
 * multiplies the upper and lower ones by a hundredth of the height.
 */
function marginsOf(theme: AnyTheme): SlideTextStyle['margins'] {
  // Resolved first because it is the fallback for left and right alike; a side with its own value
  // overrides it.
  const sides = distance(theme.marginX, 8, 100)
  return {
    left: distance(theme.marginLeft, sides, 100),
    right: distance(theme.marginRight, sides, 100),
    top: distance(theme.marginTop, 8, 100),
    bottom: distance(theme.marginBottom, 8, 100),
    shiftY: distance(theme.marginY, 0, 100),
  }
}

function shadowOf(theme: AnyTheme, unit: number): SlideTextStyle['shadow'] {
  const opacity = amount(theme.shadowOpacity, 0.9, 1)
  const blur = amount(theme.shadowBlur, 14, 150)
  // The offsets are tested as the theme has them, before their fallbacks. With a blur of 0 and no
  // offsets set there is no shadow, even though y would fall back to 4 further down.
  const isSeen = opacity > 0.01 && (blur > 0 || theme.shadowOffX || theme.shadowOffY)
  if (!isSeen || theme.shadowEnabled === false) return undefined
  return {
    colour: colorWithAlpha(colourOr(theme.shadowColor, '#000000'), opacity),
    blur: blur * unit,
    x: distance(theme.shadowOffX, 0) * unit,
    y: distance(theme.shadowOffY, 4) * unit,
  }
}

function boxOf(theme: AnyTheme, unit: number): BoxStyle {
  const opacity = amount(theme.boxOp, 0.78, 1)
  // A named style wins. Without one, a missing boxOp counts as 0 here and gives 'none', although
  // opacity has its fallback of 0.78; a boxOp of 0.5 gives 'fit'.
  const shape = theme.boxStyle || ((theme.boxOp ?? 0) > 0.02 ? 'fit' : 'none')
  return {
    shape,
    opacity: shape === 'none' ? 0 : opacity,
    colour: colourOr(theme.boxColor, '#050814'),
    gradient: theme.boxGrad
      ? {
          to: colourOr(theme.boxColor2, '#1e293b'),
          angle: distance(theme.boxGradAngle, 90),
          middle: distance(theme.boxGradMid, 50),
        }
      : undefined,
    accent: colourOr(theme.boxAccentColor, '#38bdf8'),
    pad: amount(theme.boxPad, 14, 400) * unit,
    radius: amount(theme.boxRadius, 12, 400) * unit,
    border: amount(theme.boxBorderW, 0, 100) * unit,
    shadow: 0,
    glow: 0,
    decoration: 'accent_left',
  }
}

/**
 * The size shares the 9 pixel floor of the main text, and the font follows that of the theme
 * before it falls back to Syne.
 */
const referenceOf = (theme: AnyTheme, unit: number): ReferenceStyle => ({
  position: or(theme.refPos, 'bottom_center'),
  look: or(theme.refStyle, 'clean_bold'),
  family: nameOr(theme.refFont, nameOr(theme.font, 'Syne')),
  size: textSize(or(theme.refSize, 25), unit),
  colour: colourOr(theme.refColor, '#7dd3fc'),
  badgeColour: colourOr(theme.refBgColor, '#070b16'),
  offsetY: distance(theme.refOffsetY, 0) * unit,
  sideMargin: distance(theme.marginX, 8, 100),
})
