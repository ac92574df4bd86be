import { type Face, measureWithTracking } from './face'
import { piecesOf } from './line-pieces'
import type { SlideTextStyle } from './slide-text-style'
import { wordsOf } from './split-lines'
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

/** What is painted of a line, from left to right. */
export function runsOf(line: TextLine, style: SlideTextStyle, zone: Zone): TextRun[] {
  if (isSpread(line, style)) return spreadRuns(line, style, zone)
  const inset = hasLineBoxes(style) ? style.box.pad : 0
  let x = startOf(style.align, { left: zone.left + inset, right: zone.right - inset }, line.width)
  const runs = piecesOf(line.text, line.isLast, style, line.size).map((piece) => {
    const left = x
    x += piece.width
    return { ...piece, x: left, y: line.y, span: { left, right: x } }
  })
  return runs.filter(({ text }) => text.trim())
}
