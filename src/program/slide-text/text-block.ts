import { measureWithTracking } from './face'
import type { SlideTextStyle, SubtitleLayout } from './slide-text-style'
import { cutEvenly, reflowLinesToSubtitle, smartSemanticLineSplit, wrapTextToMaxWidth } from './split-lines'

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

/** Breaks and shrinks a subtitle until it stays in its band. */
function fitSubtitle(
  lines: string[],
  { maxLines, maxHeight }: SubtitleLayout,
  { face, size, lineGap }: SlideTextStyle,
  room: number,
  h: number,
): { lines: string[]; size: number } {
  const inner = Math.max(60, room - (48 * h) / 720)
  const widthOf = (line: string) => measureWithTracking(line, face, size)
  const broken =
    lines.length < maxLines
      ? lines.flatMap((line) =>
          widthOf(line) > 1.28 * inner ? wrapTextToMaxWidth(line, widthOf, 1.12 * inner, Math.max(2, maxLines)) : line,
        )
      : lines

  const widest = Math.max(...broken.map(widthOf))
  const fitting = widest > inner ? Math.max(10, Math.floor((size * inner) / widest)) : size
  const limit = (maxHeight / 100) * h
  const height = broken.length * lineGap
  return {
    lines: broken,
    size: height * fitting > limit ? Math.max(10, Math.floor(limit / height)) : fitting,
  }
}

/** The part of their usual size below which nobody at home can read the letters. */
const READABLE = 0.6

/** A whole verse takes more lines than its style allows, for as long as that makes the letters larger. */
function fitReadably(
  lines: string[],
  subtitle: SubtitleLayout,
  style: SlideTextStyle,
  room: number,
  h: number,
): { lines: string[]; size: number } {
  let best = fitSubtitle(lines, subtitle, style, room, h)
  while (subtitle.isCompact && best.size < READABLE * style.size) {
    const more = fitSubtitle(cutEvenly(lines.join(' '), best.lines.length + 1), subtitle, style, room, h)
    if (more.size <= best.size) break
    best = more
  }
  return best
}

/** Where the middle of the block lies when its edges are so far from it. */
function centreOf({ subtitle, margins, valign }: SlideTextStyle, reach: number, h: number): number {
  const percent = h / 100
  if (subtitle) return Math.min(h - subtitle.bottomMargin * percent - reach, subtitle.centreY * percent)
  const [top, bottom, shift] = [margins.top * percent, h - margins.bottom * percent, margins.shiftY * percent]
  if (valign === 'top') return top + reach + shift
  if (valign === 'bottom') return bottom - reach + shift
  return (top + bottom) / 2 + shift
}

/** The block where the style puts it. */
function placeBlock(lines: string[], size: number, hasReference: boolean, style: SlideTextStyle, h: number): TextBlock {
  const pitch = size * style.lineGap
  const isInside = hasReference && /^(bottom_center|inline_end)$/.test(style.reference.position)
  const referenceRoom = isInside ? 0.78 * size : 0
  const reach = (lines.length * pitch) / 2 + 0.45 * size + 0.6 * referenceRoom
  return { lines, size, pitch, centreY: centreOf(style, reach, h), referenceRoom }
}

/** Whether no letter is cut off above or below. */
function isInFrame({ lines, size, pitch, centreY, referenceRoom }: TextBlock, h: number): boolean {
  const ink = ((lines.length - 1) * pitch) / 2 + 0.6 * size
  return centreY >= ink && centreY + ink + referenceRoom <= h
}

/** Smaller letters tell nobody anything. */
const SMALLEST = 9

/** A paragraph on one line has more letters than this. */
const LONGEST_LINE = 60

/** Beside one that is larger by more, a line looks like a note. */
const SMALLEST_PART = 0.7

/** A line in as few parts as have room, of about the same length. */
function breakLine(line: string, widthOf: (text: string) => number, room: number): string[] {
  const full = wrapTextToMaxWidth(line, widthOf, room, Infinity)
  const even = cutEvenly(line, full.length)
  return even.every((part) => widthOf(part) <= room) ? even : full
}

/** The lines at this size. Those that are too wide shrink alone, unless one would be much smaller than another: then all of them are broken. */
function breakLines(lines: string[], style: SlideTextStyle, size: number, room: number): string[] {
  const widthOf = (line: string) => measureWithTracking(line, style.face, size)
  const widths = lines.map(widthOf)
  const parts = widths.map((width) => Math.min(1, room / width))
  const isParagraph = lines.some((line, index) => line.length > LONGEST_LINE && (widths[index] ?? 0) > 2 * room)
  if (!isParagraph && Math.min(...parts) >= SMALLEST_PART * Math.max(...parts)) return lines
  return lines.flatMap((line, index) => ((widths[index] ?? 0) > room ? breakLine(line, widthOf, 0.9 * room) : line))
}

/** The block in the hall. All lines shrink that would leave the frame. */
function fitHall(lines: string[], hasReference: boolean, style: SlideTextStyle, room: number, h: number): TextBlock {
  const blockOf = (size: number) => placeBlock(breakLines(lines, style, size, room), size, hasReference, style, h)
  for (let { size } = style; size > SMALLEST; size = Math.floor(0.95 * size)) {
    const block = blockOf(size)
    if (isInFrame(block, h)) return block
  }
  return blockOf(style.size)
}

/** Places the text in a frame of this height, with so many pixels for its lines; nothing when it has none. */
export function layOutBlock(
  text: string,
  hasReference: boolean,
  style: SlideTextStyle,
  room: number,
  h: number,
): TextBlock | undefined {
  const lines = linesOf(text, style)
  if (lines.length === 0) return undefined
  if (!style.subtitle) return fitHall(lines, hasReference, style, room, h)
  const fitting = fitReadably(lines, style.subtitle, style, room, h)
  return placeBlock(fitting.lines, fitting.size, hasReference, style, h)
}
