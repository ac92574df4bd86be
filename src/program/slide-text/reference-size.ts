import type { SlideTextStyle } from './slide-text-style'
import { halfOfLineBox, hasLineBoxes } from './text-lines'

/** How large a reference is, unless it is too wide. It stays so when the text shrinks. */
export const usualSizeOf = ({ reference, size, unit }: SlideTextStyle): number =>
  reference.size ?? Math.max(9, Math.round(Math.round((0.46 * size) / unit) * unit))

/** The badge included. */
export const heightOf = ({ reference }: SlideTextStyle, size: number): number =>
  reference.look === 'pill_badge' ? size + 2 * Math.round(0.34 * size) : size

/** From its middle to where a text may begin. */
export const clearOf = (style: SlideTextStyle, size: number): number => heightOf(style, size) / 2 + 0.15 * size

/** How far the middle of the reference has to be from that of a line, so that neither covers the other, nor the line's own box. */
export function clearance(style: SlideTextStyle, textSize: number, size: number): number {
  const line = hasLineBoxes(style) ? halfOfLineBox(textSize, style) + 0.2 * textSize : 0.5 * textSize
  return line + clearOf(style, size)
}

/** From the middle of the last line to that of the reference below it. */
export const distanceBelow = (style: SlideTextStyle, textSize: number, size: number): number =>
  Math.max((style.subtitle ? 0.72 : 0.92) * textSize, clearance(style, textSize, size))

/** From the edge of the frame to the middle of a reference in its corner. */
export const cornerY = ({ unit }: SlideTextStyle, h: number): number => Math.max(22 * unit, 0.065 * h)

/** In the hall the text leaves the edge free where its reference stands in a corner. */
export function clearOfCorner(style: SlideTextStyle, h: number): SlideTextStyle {
  const { reference, margins, subtitle } = style
  const [edge] = /^(top|bottom)(?=_(left|right)$)/.exec(reference.position) ?? []
  if (subtitle || (edge !== 'top' && edge !== 'bottom')) return style
  const taken = cornerY(style, h) + clearOf(style, usualSizeOf(style))
  return { ...style, margins: { ...margins, [edge]: Math.max(margins[edge], (100 * taken) / h) } }
}
