/*
 * Holds the shapes of the stream's settings, text styles and small-window templates, with the
 * default settings and the built-in templates. The mask fields are declared once and shared:
 * required in the settings, optional in a style. Settings refer to styles and templates by id
 * only, so an id may point to one that no longer exists and whoever looks it up needs a fallback.
 */
import type { BackgroundMask } from '#model/songs/text-theme'

/** Where media go on the stream: over the whole picture, in a small window, or nowhere. */
export type StreamMode = 'full' | 'pip' | 'main_only'

/**
 * The spelling counts: the corner presets look for names that start with 'bottom' or end with
 * 'right'. With 'free' the stored position stays as it is.
 */
export type Corner = 'top_left' | 'top_right' | 'bottom_left' | 'bottom_right' | 'free'

type StreamBoxStyle = 'none' | 'lines_fit' | 'lines_margin' | 'lower_pill' | 'lower_full_bar' | 'lower_gradient' | 'fit'

/** Positions are percent of the picture, lengths pixels of a picture 720 high. */
export interface StreamOutputConfig extends StreamMask {
  bugEnabled: boolean
  bugSource: 'ministry' | 'custom'
  customBugDataUrl: string
  /**
   * Becomes 'free' as soon as bugX or bugY is edited, or a later change of size would pull the
   * logo back into its corner.
   */
  bugCorner: Corner
  /**
   * The centre of the logo, not its edge; the same holds for bugY.
   */
  bugX: number
  bugY: number
  /**
   * A share of the picture's height: 0.11 is placed as 11 percent high, so its centre stands 5.5
   * percent inside the margin.
   */
  bugScale: number
  bugOpacity: number
  /**
   * Also the side margin of the small window when it is put into a corner.
   */
  safeTextMarginX: number
  safeTextMarginY: number
  safeBugMarginX: number
  /**
   * Also the upper or lower margin of the small window in a corner.
   */
  safeBugMarginY: number
  subtitleOverrideEnabled: boolean
  /**
   * When this id and the item's own match no style, the first style of the list is taken.
   */
  defaultSongStreamThemeId: string
  defaultVerseStreamThemeId: string
  defaultTextStreamThemeId: string
  activeEditStreamThemeId: string
  studioPreviewSampleMode: 'song' | 'verse' | 'text' | 'pip'
  studioBackdropMode: 'live_program' | 'checker' | 'black' | 'white'
  subtitleCompactLines: boolean
  subtitleSize: number
  subtitleY: number
  subtitleAlign: 'center' | 'left' | 'right'
  subtitleMaxWidthPct: number
  subtitleBoxStyle: StreamBoxStyle | 'theme'
  subtitleBoxColor: string
  subtitleBoxOp: number
  subtitleAccentColor: string
  presStreamMode: StreamMode
  mediaStreamMode: StreamMode
  carouselStreamMode: StreamMode
  /**
   * Counts only while streamRoutingUseGlobalFade is off. A negative time is taken as 0, and one
   * that is not finite as 600.
   */
  streamRoutingFadeMs: number
  streamRoutingUseGlobalFade: boolean
  activePipTemplateId: string
  presPipCorner: Corner
  /**
   * Placing in a corner reckons with 0.18 to 0.82 but leaves the stored value alone: 0.1 is placed
   * as if it were 0.18.
   */
  presPipScale: number
  /**
   * The centre, as for the logo. At a scale of 0.42 half the window is 21 percent, so with a side
   * margin of 5 it stands at 100 - 26 = 74 on the right.
   */
  presPipX: number
  presPipY: number
  presPipRadius: number
  presPipBorderW: number
  presPipBorderColor: string
  presPipShadow: boolean
  presPipAutoDodgeText: boolean
  showSafeGuides: boolean
  showThirdsGrid: boolean
}

/**
 * Also the pattern from which readStreamConfig builds its form, so the kind of value given here
 * bears on what is accepted from the store. Readonly holds for the type checker only; the object
 * is not frozen, so spread it before changing anything.
 */
export const DEFAULT_STREAM_OUTPUT_CONFIG: Readonly<StreamOutputConfig> = {
  bugEnabled: true,
  bugSource: 'ministry',
  customBugDataUrl: '',
  bugCorner: 'top_right',
  bugX: 91,
  bugY: 10,
  bugScale: 0.11,
  bugOpacity: 0.9,
  safeTextMarginX: 5,
  safeTextMarginY: 5,
  safeBugMarginX: 7,
  safeBugMarginY: 8,
  bgMaskMode: 'full',
  bgMaskOnlyWhenText: false,
  bgMaskHeightPct: 24,
  bgMaskBottomPct: 4,
  bgMaskMarginXPct: 5,
  bgMaskRadius: 18,
  bgMaskOpacity: 0.92,
  bgMaskBorderW: 2,
  bgMaskBorderColor: '#38bdf8',
  subtitleOverrideEnabled: true,
  defaultSongStreamThemeId: 'sth_song_sub',
  defaultVerseStreamThemeId: 'sth_verse_lt',
  defaultTextStreamThemeId: 'sth_text_ed',
  activeEditStreamThemeId: 'sth_song_sub',
  studioPreviewSampleMode: 'verse',
  studioBackdropMode: 'live_program',
  subtitleCompactLines: true,
  subtitleSize: 30,
  subtitleY: 85,
  subtitleAlign: 'center',
  subtitleMaxWidthPct: 88,
  subtitleBoxStyle: 'lower_pill',
  subtitleBoxColor: '#050814',
  subtitleBoxOp: 0.78,
  subtitleAccentColor: '#38bdf8',
  presStreamMode: 'full',
  mediaStreamMode: 'full',
  carouselStreamMode: 'full',
  streamRoutingFadeMs: 800,
  streamRoutingUseGlobalFade: true,
  activePipTemplateId: 'ptpl_shoulder_r',
  presPipCorner: 'top_right',
  presPipScale: 0.42,
  presPipX: 74,
  presPipY: 28,
  presPipRadius: 16,
  presPipBorderW: 2.5,
  presPipBorderColor: '#38bdf8',
  presPipShadow: true,
  presPipAutoDodgeText: true,
  showSafeGuides: true,
  showThirdsGrid: true,
}

/**
 * How subtitles and lower thirds look on the stream. A stored one may lack any field but its name: who draws has a
 * value for each. Lengths are pixels of a picture 720 high.
 */
export interface StreamTextTheme extends Partial<StreamTextLook>, Partial<StreamMask> {
  /**
   * Settings and items refer to a style by this id.
   */
  id: string
  name: string
}

/**
 * Required here and made partial in StreamTextTheme, so the full list of fields stands in one
 * place while a stored style may lack them.
 */
interface StreamTextLook {
  font: string
  fontWeight: string
  styleMode: 'ALL_CAPS' | 'SENTENCE_CLEAN'
  align: 'center' | 'left' | 'right'
  size: number
  yPct: number
  maxWidthPct: number
  compactLines: boolean
  maxLines: number
  lineSpacing: number
  letterSpacing: number
  textColor: string
  strokeColor: string
  strokeW: number
  shadowBlur: number
  shadowColor: string
  fillMode: 'solid' | 'gradient' | 'transparent'
  textColor2: string
  gradAngle: number
  gradMid: number
  boxStyle: StreamBoxStyle
  boxColor: string
  boxOp: number
  boxBorderW: number
  boxDecorStyle: 'accent_left' | 'double_rail' | 'corner_brackets' | 'none'
  boxShadowBlur: number
  boxGlowBlur: number
  accentColor: string
  extrudeDepth: number
  extrudeColor: string
  textGlowBlur: number
  refPos:
    | 'box_top_left'
    | 'box_top_right'
    | 'bottom_center'
    | 'inline_end'
    | 'bottom_right'
    | 'bottom_left'
    | 'top_center'
    | 'hidden'
  refStyle: 'pill_badge' | 'clean_bold' | 'dash_accent' | 'italic_serif'
  refFont: string
  refSize: number
  refColor: string
  refBgColor: string
  refOffsetY: number
}

/** The shape in which the stream keeps the background of the program. */
interface StreamMask {
  /**
   * An empty mode in a style is replaced by the fallback that the caller of withBackgroundMask
   * gives.
   */
  bgMaskMode: BackgroundMask
  bgMaskOnlyWhenText: boolean
  bgMaskHeightPct: number
  /**
   * Zero is a real value, so defaults must be filled in only for null or undefined.
   */
  bgMaskBottomPct: number
  bgMaskMarginXPct: number
  bgMaskRadius: number
  bgMaskOpacity: number
  bgMaskBorderW: number
  bgMaskBorderColor: string
}

/** A saved place for the small window of the stream. */
export interface PipTemplate {
  id: string
  name: string
  /**
   * With a corner other than 'free', x and y should agree with it, since a later change of scale
   * works the place out anew from the corner.
   */
  corner?: Corner
  scale?: number
  x?: number
  y?: number
  radius?: number
  borderW?: number
  borderColor?: string
}

/**
 * The first one repeats the scale, place and border of the default settings, which name it as the
 * active template; change both together. The free one has its centre at 70 and a half width of 26,
 * so it covers 44 to 96 percent across.
 */
export const DEFAULT_STREAM_PIP_TEMPLATES: readonly PipTemplate[] = [
  {
    id: 'ptpl_shoulder_r',
    name: '↗ Hombro Der. 42%',
    corner: 'top_right',
    scale: 0.42,
    x: 74,
    y: 28,
    radius: 16,
    borderW: 2.5,
    borderColor: '#38bdf8',
  },
  {
    id: 'ptpl_shoulder_l',
    name: '↖ Hombro Izq. 42%',
    corner: 'top_left',
    scale: 0.42,
    x: 26,
    y: 28,
    radius: 16,
    borderW: 2.5,
    borderColor: '#38bdf8',
  },
  {
    id: 'ptpl_half_r',
    name: '◨ Media Der. 52%',
    corner: 'free',
    scale: 0.52,
    x: 70,
    y: 42,
    radius: 18,
    borderW: 3,
    borderColor: '#f59e0b',
  },
  {
    id: 'ptpl_mini_tr',
    name: '🏷 Esquina 30%',
    corner: 'top_right',
    scale: 0.3,
    x: 80,
    y: 22,
    radius: 12,
    borderW: 2,
    borderColor: '#10b981',
  },
]
