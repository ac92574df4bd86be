import type { Blend } from '#draw/gradient'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { Face } from './face'

/** A text theme, also with the boxes and the places that only the stream offers. */
export type AnyTheme = Partial<Omit<WorshipTheme, 'boxStyle' | 'refPos'>> & { boxStyle?: string; refPos?: string }

/** How the text of one slide looks. Lengths are pixels of the surface, angles degrees. */
export interface SlideTextStyle {
  /** One pixel of a picture 720 high. */
  unit: number
  /** Only on the stream, where texts are subtitles near the lower edge. */
  subtitle?: SubtitleLayout
  /** Whether a text theme of the stream is in force, which adorns its boxes in its own way. */
  hasStreamTheme: boolean
  emphasis: string
  face: Face
  size: number
  /** From line to line, as a multiple of the size. */
  lineGap: number
  align: 'left' | 'center' | 'right' | 'justify'
  valign: string
  /** What the text keeps free of the frame, in percent, and how far it is shifted down. */
  margins: { left: number; right: number; top: number; bottom: number; shiftY: number }
  fill: { mode: string; colour: string; gradient: Blend }
  extrusion: { depth: number; colour: string; angle: number }
  glow: { blur: number; colour: string }
  outline: { width: number; colour: string }
  shadow?: { colour: string; blur: number; x: number; y: number }
  box: BoxStyle
  reference: ReferenceStyle
  entrance: WorshipTheme['inOutAnim']
}

/** Percent of the frame, but for the lines. */
export interface SubtitleLayout {
  maxLines: number
  isCompact: boolean
  centreY: number
  maxHeight: number
  sideMargin: number
  bottomMargin: number
}

export interface BoxStyle {
  shape: string
  opacity: number
  colour: string
  gradient?: Blend
  accent: string
  pad: number
  radius: number
  border: number
  shadow: number
  glow: number
  decoration: string
}

export interface ReferenceStyle {
  position: string
  look: string
  family: string
  /** Without one it goes by the size of the text. */
  size?: number
  colour: string
  badgeColour: string
  offsetY: number
  /** Percent of the frame between a corner's reference and the side. */
  sideMargin: number
}

/** How far shadows and glows reach beyond what casts them. */
export const softEdgeOf = ({ shadow, glow, box, unit }: SlideTextStyle): number =>
  1.5 * Math.max(shadow?.blur ?? 0, glow.blur, box.shadow, box.glow, 9 * unit) +
  Math.max(6 * unit, Math.abs(shadow?.x ?? 0), Math.abs(shadow?.y ?? 0))
