/** How slide text looks. A stored theme may lack any field but its name: who draws has a value for each. */
export interface WorshipTheme extends Partial<ThemeFields> {
  id: string
  name: string
}

type AutoStyleMode = 'ALL_CAPS' | 'SENTENCE_CLEAN' | 'SEMANTIC_ACCENT' | 'SEMANTIC_ITALIC' | 'SEMANTIC_LINEBREAK'

/** The part of the background that stays to be seen while text is on air. */
export type BackgroundMask =
  'full' | 'bar_bottom' | 'pill_lower' | 'angled_broadcast' | 'center_frame' | 'gradient_fade' | 'none_transparent'

/** Lengths are pixels of a picture 720 high; margins are percent of the picture. */
interface ThemeFields {
  folder: string
  font: string
  fontWeight: string
  fontItalic: boolean
  align: 'center' | 'left' | 'right' | 'justify'
  valign: 'middle' | 'top' | 'bottom'
  autoStyleMode: AutoStyleMode
  mainSize: number
  streamSize: number
  lineSpacing: number
  letterSpacing: number
  marginLeft: number
  marginRight: number
  marginTop: number
  marginBottom: number
  marginX: number
  marginY: number
  fillMode: 'solid' | 'gradient' | 'transparent'
  textColor: string
  textColor2: string
  gradAngle: number
  gradMid: number
  extrudeDepth: number
  extrudeColor: string
  extrudeAngle: number
  glowBlur: number
  glowColor: string
  strokeColor: string
  strokeW: number
  shadowEnabled: boolean
  shadowColor: string
  shadowOpacity: number
  shadowBlur: number
  shadowOffX: number
  shadowOffY: number
  boxStyle:
    | 'none'
    | 'lines_fit'
    | 'lines_margin'
    | 'fit'
    | 'margin_box'
    | 'lower_pill'
    | 'lower_full'
    | 'lower_gradient'
  boxColor: string
  boxGrad: boolean
  boxColor2: string
  boxGradAngle: number
  boxGradMid: number
  boxAccentColor: string
  boxOp: number
  boxPad: number
  boxRadius: number
  boxBorderW: number
  refPos:
    | 'bottom_center'
    | 'top_center'
    | 'inline_end'
    | 'bottom_right'
    | 'bottom_left'
    | 'top_right'
    | 'top_left'
    | 'hidden'
  refStyle: 'clean_bold' | 'dash_accent' | 'italic_serif' | 'pill_badge'
  refFont: string
  refColor: string
  refBgColor: string
  refSize: number
  refOffsetY: number
  inOutAnim: 'fade' | 'push_up' | 'push_left' | 'zoom_soft'
  bgMaskShape: BackgroundMask
  bgMaskHeightPct: number
}

/** The theme of this id, else the first one. */
export const getActiveWorshipTheme = (themes: readonly WorshipTheme[], id?: string): WorshipTheme | undefined =>
  themes.find((theme) => theme.id === id) ?? themes[0]
