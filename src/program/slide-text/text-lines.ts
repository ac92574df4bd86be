import type { Rect } from '#draw/drawing'
import { fitText } from './face'
import { isSeen } from './paint-box'
import type { SlideTextStyle } from './slide-text-style'
import type { TextBlock } from './text-block'
import { roomIn, startOf, type Zone } from './zone'

/** One line in its place; the height is that of its middle. */
export interface TextLine {
  text: string
  y: number
  size: number
  width: number
  isLast: boolean
}

/** Whether each line has a box of its own. */
export const hasLineBoxes = ({ box }: SlideTextStyle): boolean =>
  box.shape === 'lines_fit' || box.shape === 'lines_margin'

/** The lines of the block. One that is too wide shrinks alone. */
export function placeLines({ lines, size, pitch, centreY }: TextBlock, style: SlideTextStyle, zone: Zone): TextLine[] {
  const room = hasLineBoxes(style) ? Math.max(40, roomIn(zone) - 2 * style.box.pad) : 0.97 * roomIn(zone)
  return lines.map((text, index) => ({
    text,
    y: centreY + (index - (lines.length - 1) / 2) * pitch,
    ...fitText(text, style.face, size, room),
    isLast: index === lines.length - 1,
  }))
}

/** Whether the line is spread over the whole width. */
export const isSpread = ({ text, isLast }: TextLine, { align }: SlideTextStyle): boolean =>
  align === 'justify' && !isLast && text.trim().includes(' ')

/** The boxes behind the lines; an empty line has none. */
export function lineBoxesOf(lines: readonly TextLine[], style: SlideTextStyle, zone: Zone): Rect[] {
  const { box, align } = style
  if (!hasLineBoxes(style) || !isSeen(box)) return []
  return lines
    .filter(({ text }) => text.trim())
    .map((line) => {
      const isWide = box.shape === 'lines_margin' || isSpread(line, style)
      const w = isWide ? roomIn(zone) : Math.min(roomIn(zone), line.width + 2.1 * box.pad)
      const h = 1.16 * line.size + 0.95 * box.pad
      return { x: isWide ? zone.left : startOf(align, zone, w), y: line.y - h / 2, w, h }
    })
}
