import { hasBlockBox, insideBox } from './block-box'
import { type Cut, cutAlike, fillLines, lineBreaker } from './break-lines'
import { measureWithTracking } from './face'
import { fitSubtitle, SMALLEST } from './fit-subtitle'
import { clearOf, distanceBelow, usualSizeOf } from './reference-size'
import type { SlideTextStyle } from './slide-text-style'
import { cutEndlessWords, reflowLinesToSubtitle, smartSemanticLineSplit } from './split-lines'
import { halfOfLineBox, hasLineBoxes, roomForLine, stretchOf } from './text-lines'
import type { Zone } from './zone'

/** All lines of a slide, placed as one. */
export interface TextBlock {
  lines: string[]
  size: number
  /** From the middle of a line to the middle of the next. */
  pitch: number
  centreY: number
  /** What the reference takes below the last line. */
  referenceRoom: number
}

/** The lines as the style shows them. */
function linesOf(text: string, { emphasis, subtitle }: SlideTextStyle): string[] {
  const typed = text.split('\n').flatMap((line) => line.trim() || [])
  const arranged = subtitle?.isCompact ? reflowLinesToSubtitle(typed, subtitle.maxLines) : typed
  const lines = subtitle ? arranged : smartSemanticLineSplit(arranged, emphasis)
  return emphasis === 'SENTENCE_CLEAN' ? lines : lines.map((line) => line.toUpperCase())
}

/** From the middle of a line to the edge of its letters, as a part of their size. */
const INK = 0.6

/** From the middle of the first line to the upper edge of what is painted. */
function edgeOf(size: number, style: SlideTextStyle): number {
  if (hasBlockBox(style)) return 0.5 * size * style.lineGap + 0.8 * style.box.pad
  return hasLineBoxes(style) ? halfOfLineBox(size, style) : INK * size
}

/** What the reference takes below the edge of the text. */
function roomBelow(size: number, style: SlideTextStyle): number {
  const { position } = style.reference
  const usual = /^(bottom_center|inline_end)$/.test(position) ? 0.78 * size : 0
  if (!usual && !(style.subtitle && position.startsWith('bottom_'))) return 0
  const own = usualSizeOf(style)
  return Math.max(usual, distanceBelow(style, size, own) + clearOf(style, own) - edgeOf(size, style))
}

/** Where the middle of the block lies when its edges are so far from it; with its reference it reaches further down. */
function centreOf({ subtitle, margins, valign }: SlideTextStyle, reach: number, below: number, h: number): number {
  const percent = h / 100
  if (subtitle) return Math.min(h - subtitle.bottomMargin * percent - reach, subtitle.centreY * percent)
  const [top, bottom, shift] = [margins.top * percent, h - margins.bottom * percent, margins.shiftY * percent]
  if (valign === 'top') return top + reach + shift
  if (valign === 'bottom') return bottom - reach + shift
  return Math.min((top + bottom) / 2, bottom - below) + shift
}

/** The block where the style puts it. */
function placeBlock(lines: string[], size: number, hasReference: boolean, style: SlideTextStyle, h: number): TextBlock {
  const pitch = size * style.lineGap * stretchOf(style)
  const referenceRoom = hasReference ? roomBelow(size, style) : 0
  const reach = (lines.length * pitch) / 2 + 0.45 * size + 0.6 * referenceRoom
  const below = ((lines.length - 1) * pitch) / 2 + edgeOf(size, style) + referenceRoom
  return { lines, size, pitch, centreY: centreOf(style, reach, below, h), referenceRoom }
}

type Fits = (block: TextBlock, style: SlideTextStyle, h: number) => boolean

/** Whether no letter is cut off above or below. */
const isInFrame: Fits = ({ lines, size, pitch, centreY, referenceRoom }, _, h) => {
  const ink = ((lines.length - 1) * pitch) / 2 + INK * size
  return centreY >= ink && centreY + ink + referenceRoom <= h
}

const keepsMargins: Fits = (block, style, h) => {
  const { top, bottom } = style.margins
  const height = (block.lines.length - 1) * block.pitch + 2 * edgeOf(block.size, style) + block.referenceRoom
  return height <= ((100 - top - bottom) * h) / 100 && isInFrame(block, style, h)
}

/** The block in the hall. One that is too high for the margins shrinks as a whole; where they leave no room, the frame counts. */
function fitHall(lines: string[], hasReference: boolean, style: SlideTextStyle, room: number, h: number): TextBlock {
  const breakLines = lineBreaker(lines, style, room)
  const blockOf = (size: number, cut: Cut) => placeBlock(breakLines(size, cut), size, hasReference, style, h)
  for (const fits of [keepsMargins, isInFrame]) {
    for (let { size } = style; size > SMALLEST * style.unit; size *= 0.95) {
      if (fits(blockOf(size, fillLines), style, h)) return blockOf(size, cutAlike)
    }
  }
  return blockOf(style.size, fillLines)
}

/** Places the text in a frame of this height, with lines that keep to the zone; nothing when it has none. */
export function layOutBlock(
  text: string,
  hasReference: boolean,
  style: SlideTextStyle,
  zone: Zone,
  h: number,
): TextBlock | undefined {
  const room = roomForLine(insideBox(zone, style), style)
  const widthOf = (word: string) => measureWithTracking(word, style.face, 0.5 * style.size)
  const lines = linesOf(text, style).map((line) => cutEndlessWords(line, widthOf, room))
  if (lines.length === 0) return undefined
  if (!style.subtitle) return fitHall(lines, hasReference, style, room, h)
  const fitting = fitSubtitle(lines, style.subtitle, style, room, h)
  return placeBlock(fitting.lines, fitting.size, hasReference, style, h)
}
