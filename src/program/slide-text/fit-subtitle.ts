import { type Cut, cutAlike, fillLines } from './break-lines'
import { rulerOf } from './line-pieces'
import type { SlideTextStyle, SubtitleLayout } from './slide-text-style'

/** Lines that are too wide shrink together down to this part of their size, before they are broken. */
const UNBROKEN = 0.78

/** The part of their usual size below which nobody at home can read the letters. */
const READABLE = 0.6

/** Percent of the height that a text may take when its letters could not be read otherwise. */
const TALLEST = 50

/** Smaller letters tell nobody anything. In a picture 720 high. */
export const SMALLEST = 6

/** The largest size that fits, as near as anybody sees. Whatever fits does so at all smaller sizes. */
function largest(usual: number, least: number, fits: (size: number) => boolean): number {
  if (fits(usual)) return usual
  let [size, tooLarge] = [least, usual]
  while (tooLarge / size > 1.02) {
    const between = (size + tooLarge) / 2
    if (fits(between)) size = between
    else tooLarge = between
  }
  return size
}

/**
 * Breaks and shrinks a subtitle until it stays in its band. A long one takes as many lines as keep its letters large.
 * Before they can't be read, lines that were typed are joined, and then it takes more of the picture.
 */
export function fitSubtitle(
  lines: string[],
  { maxHeight, isCompact }: SubtitleLayout,
  style: SlideTextStyle,
  room: number,
  h: number,
): { lines: string[]; size: number } {
  const rule = rulerOf(style)
  const widthAt = (size: number) => (line: string) => rule(line, false, size)
  const fits = (tried: string[], size: number) => {
    const percent = size >= READABLE * style.size ? maxHeight : TALLEST
    return (
      tried.length * size * style.lineGap <= (percent / 100) * h && tried.every((line) => widthAt(size)(line) <= room)
    )
  }
  const widest = Math.max(...lines.map(widthAt(style.size)))
  const shrunk = style.size * Math.min(1, (0.999 * room) / widest)
  if (shrunk >= UNBROKEN * style.size && fits(lines, shrunk)) return { lines, size: shrunk }

  const breakAt = (size: number, cut: Cut, whole: string[]) => whole.flatMap((line) => cut(line, widthAt(size), room))
  const least = READABLE * style.size
  const whole = isCompact || !fits(breakAt(least, fillLines, lines), least) ? [lines.join(' ')] : lines
  const size = largest(style.size, SMALLEST * style.unit, (tried) => fits(breakAt(tried, fillLines, whole), tried))
  return { lines: breakAt(size, cutAlike, whole), size }
}
