import { type Face, measureWithTracking } from './face'
import type { SlideTextStyle } from './slide-text-style'
import { isKeyWord, lettersIn, wordsOf } from './split-lines'
import type { TextBlock } from './text-block'
import { hasLineBoxes, isSpread, type TextLine } from './text-lines'
import { middleOf, roomIn, startOf, type Zone } from './zone'

/** A text in its place: its left edge, and the height of its middle. */
export interface PlacedText {
  text: string
  face: Face
  size: number
  x: number
  y: number
  width: number
}

/** A piece of a line that is painted at once. */
export interface TextRun extends PlacedText {
  /** What a gradient spans across. */
  span: Zone
  opacity: number
}

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0)

/** Key words, and the long ones of the last line, are larger and heavier. */
function emphasisedRuns(
  line: TextLine,
  size: number,
  { face, align, emphasis }: SlideTextStyle,
  zone: Zone,
): TextRun[] {
  const keyFace = { ...face, weight: '900', isItalic: face.isItalic || emphasis === 'SEMANTIC_ITALIC' }
  const tokens = line.text.split(/(\s+)/).map((text) => {
    const isKey = isKeyWord(text) || (line.isLast && lettersIn(text) >= 7)
    return isKey ? { text, face: keyFace, factor: 1.2, opacity: 1 } : { text, face, factor: 1, opacity: 0.94 }
  })
  const runsAt = (scale: number) =>
    tokens.map(({ text, face, factor, opacity }) => {
      const tokenSize = Math.max(8, Math.round(size * factor * scale))
      return { text, face, size: tokenSize, width: measureWithTracking(text, face, tokenSize), opacity }
    })
  const room = 0.96 * roomIn(zone)
  const asDesigned = runsAt(1)
  const width = sum(asDesigned.map((run) => run.width))
  const runs = width > room ? runsAt(room / width) : asDesigned

  let x = startOf(align, zone, sum(runs.map((run) => run.width)))
  const placed = runs.map((run) => {
    const left = x
    x += run.width
    return { ...run, x: left, y: line.y, span: { left, right: x } }
  })
  return placed.filter(({ text }) => text.trim())
}

/** The words of a line from side to side. */
function spreadRuns({ text, size, y }: TextLine, { face }: SlideTextStyle, zone: Zone): TextRun[] {
  const words = wordsOf(text).map((word) => ({ text: word, width: measureWithTracking(word, face, size) }))
  const taken = sum(words.map(({ width }) => width))
  const reach = Math.max(taken, 0.94 * roomIn(zone))
  const gap = (reach - taken) / (words.length - 1)
  let x = middleOf(zone) - reach / 2
  return words.map((word) => {
    const left = x
    x += word.width + gap
    return { ...word, face, size, x: left, y, span: { left: zone.left, right: zone.left + reach }, opacity: 1 }
  })
}

function plainRun({ text, size, y, width }: TextLine, style: SlideTextStyle, zone: Zone): TextRun {
  const inset = hasLineBoxes(style) ? style.box.pad : 0
  const x = startOf(style.align, { left: zone.left + inset, right: zone.right - inset }, width)
  return { text, face: style.face, size, x, y, width, span: { left: x, right: x + width }, opacity: 1 }
}

/** What is painted of a line, from left to right. */
export function runsOf(line: TextLine, block: TextBlock, style: SlideTextStyle, zone: Zone): TextRun[] {
  if (!style.subtitle && style.emphasis.startsWith('SEMANTIC_')) return emphasisedRuns(line, block.size, style, zone)
  return isSpread(line, style) ? spreadRuns(line, style, zone) : [plainRun(line, style, zone)]
}
