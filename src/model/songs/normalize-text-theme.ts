import { isRecord, withFields } from '#model/basics/plain-data'
import { readTextTheme } from './read-text-theme'
import type { WorshipTheme } from './text-theme'

/** For fields that are absent. */
const whereAbsent = {
  marginX: 8,
  marginTop: 8,
  marginBottom: 8,
  marginY: 0,
  bgMaskHeightPct: 26,
  fontItalic: false,
  lineSpacing: 1.32,
  letterSpacing: 0,
  gradAngle: 90,
  gradMid: 50,
  extrudeDepth: 0,
  extrudeAngle: 135,
  glowBlur: 0,
  shadowOpacity: 0.9,
  shadowOffX: 0,
  shadowOffY: 4,
  boxGrad: false,
  boxGradAngle: 90,
  boxGradMid: 50,
  boxPad: 14,
  boxRadius: 12,
  boxBorderW: 0,
  refFont: '',
  refOffsetY: 0,
} as const satisfies Partial<WorshipTheme>

/** For fields that are absent, empty or 0. */
const whereEmpty = {
  folder: 'General',
  fontWeight: '800',
  valign: 'middle',
  fillMode: 'solid',
  textColor2: '#fbbf24',
  extrudeColor: '#1e293b',
  glowColor: '#38bdf8',
  shadowColor: '#000000',
  boxColor2: '#1e293b',
  boxAccentColor: '#38bdf8',
  refPos: 'bottom_center',
  refStyle: 'clean_bold',
  refColor: '#7dd3fc',
  refBgColor: '#070b16',
  refSize: 25,
  inOutAnim: 'fade',
  bgMaskShape: 'full',
} as const satisfies Partial<WorshipTheme>

/**
 * The theme with a value for each field that the studio shows; a whole one stays the same record.
 * What draws without one of the others has its own. Whoever keeps the theme sees to its folder.
 */
export function normalizeSingleWorshipTheme(foreign: WorshipTheme): WorshipTheme {
  if (!isRecord(foreign)) return foreign
  const theme = readTextTheme(foreign)
  const marginX = theme.marginX ?? whereAbsent.marginX
  const sides = { marginLeft: marginX, marginRight: marginX }
  const absent = { ...whereAbsent, ...sides, shadowEnabled: (theme.shadowBlur ?? 14) > 0 }
  const empty = { ...whereEmpty, boxStyle: (theme.boxOp ?? 0) > 0.02 ? 'fit' : 'none' }

  const whole: Record<string, unknown> = { bgPresetId: undefined }
  for (const [field, value] of Object.entries(absent)) whole[field] = theme[field as keyof WorshipTheme] ?? value
  for (const [field, value] of Object.entries(empty)) whole[field] = theme[field as keyof WorshipTheme] || value
  return withFields(theme, whole)
}
