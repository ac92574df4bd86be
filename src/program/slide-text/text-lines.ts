import type { Rect } from '#draw/drawing'
import { fitSize } from './face'
import { hasKeyWords, widthOfLine } from './line-pieces'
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

/** Key words stand out of their line, and a box of its own has to hold them. */
export const stretchOf = (style: SlideTextStyle): number => (hasLineBoxes(style) && hasKeyWords(style) ? 1.1 : 1)

/** From the middle of a line to the edge of its own box. */
export const halfOfLineBox = (size: number, style: SlideTextStyle): number =>
  0.58 * stretchOf(style) * size + 0.475 * style.box.pad

/** How wide a line may be in this zone. */
export const roomForLine = (zone: Zone, style: SlideTextStyle): number =>
  hasLineBoxes(style) ? Math.max(40, roomIn(zone) - 2 * style.box.pad) : 0.97 * roomIn(zone)

/** The lines of the block. One that is too wide shrinks alone. */
export function placeLines({ lines, size, pitch, centreY }: TextBlock, style: SlideTextStyle, zone: Zone): TextLine[] {
  const room = roomForLine(zone, style)
  return lines.map((text, index) => {
    const isLast = index === lines.length - 1
    return {
      text,
      y: centreY + (index - (lines.length - 1) / 2) * pitch,
      ...fitSize((at) => widthOfLine(text, isLast, style, at), size, room),
      isLast,
    }
  })
}

/** Whether the line is spread over the whole width. */
export const isSpread = ({ text, isLast }: TextLine, style: SlideTextStyle): boolean =>
  style.align === 'justify' && !hasKeyWords(style) && !isLast && text.trim().includes(' ')

/** The boxes behind the lines; an empty line has none. */
export function lineBoxesOf(lines: readonly TextLine[], style: SlideTextStyle, zone: Zone): Rect[] {
  const { box, align } = style
  if (!hasLineBoxes(style) || !isSeen(box)) return []
  return lines
    .filter(({ text }) => text.trim())
    .map((line) => {
      const isWide = box.shape === 'lines_margin' || isSpread(line, style)
      const w = isWide ? roomIn(zone) : Math.min(roomIn(zone), line.width + 2.1 * box.pad)
      const half = halfOfLineBox(line.size, style)
      return { x: isWide ? zone.left : startOf(align, zone, w), y: line.y - half, w, h: 2 * half }
    })
}
