/*
 * Reads text styles and small-window templates of the stream from foreign data. A form names one
 * reader for each field, and the shared helpers apply it. The result may still have gaps, which
 * are filled elsewhere: the mask fields, for example, when a style is normalized.
 */
import { asText } from '#model/basics/plain-data'
import { amount, colour, type Form, flag, inForm, recordOf, recordsOf, text, word } from '#model/basics/sound'
import type { PipTemplate, StreamTextTheme } from './stream-records'

/** Far beyond what the studio offers. */
const number = amount(-1000, 1000)

/**
 * Only id and name are required in a style, so they go through asText; the others may be missing.
 * A size of '31' becomes 31, while a line spacing of 'x' is left out. A new field of the style
 * needs its reader here.
 */
const form: Form<StreamTextTheme> = {
  id: asText,
  name: asText,
  font: text,
  fontWeight: text,
  styleMode: word,
  align: word,
  size: number,
  yPct: number,
  maxWidthPct: number,
  compactLines: flag,
  maxLines: number,
  lineSpacing: number,
  letterSpacing: number,
  textColor: colour,
  strokeColor: colour,
  strokeW: number,
  shadowBlur: number,
  shadowColor: colour,
  fillMode: word,
  textColor2: colour,
  gradAngle: number,
  gradMid: number,
  boxStyle: word,
  boxColor: colour,
  boxOp: number,
  boxBorderW: number,
  boxDecorStyle: word,
  boxShadowBlur: number,
  boxGlowBlur: number,
  accentColor: colour,
  extrudeDepth: number,
  extrudeColor: colour,
  textGlowBlur: number,
  refPos: word,
  refStyle: word,
  refFont: text,
  refSize: number,
  refColor: colour,
  refBgColor: colour,
  refOffsetY: number,
  bgMaskMode: word,
  bgMaskOnlyWhenText: flag,
  bgMaskHeightPct: number,
  bgMaskBottomPct: number,
  bgMaskMarginXPct: number,
  bgMaskRadius: number,
  bgMaskOpacity: number,
  bgMaskBorderW: number,
  bgMaskBorderColor: colour,
}

/** A style of the stream from the store or a file, without what can't be drawn. */
export const readStreamTheme = (foreign: object): StreamTextTheme => inForm(foreign, form)

/**
 * Templates share the wide number range of the styles, so a scale or position that passes here may
 * still lie outside the picture.
 */
export const readPipTemplates = recordsOf(
  recordOf<PipTemplate>({
    id: asText,
    name: asText,
    corner: word,
    scale: number,
    x: number,
    y: number,
    radius: number,
    borderW: number,
    borderColor: text,
  }),
)
