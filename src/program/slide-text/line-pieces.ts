import { type Face, measureWithTracking } from './face'
import type { SlideTextStyle } from './slide-text-style'
import { isKeyWord, lettersIn, wordsOf } from './split-lines'

/** A part of a line that is set in one type. */
interface LinePiece {
  text: string
  face: Face
  size: number
  width: number
  opacity: number
}

/** Only the hall emphasises words. */
export const hasKeyWords = ({ emphasis, subtitle }: SlideTextStyle): boolean =>
  !subtitle && emphasis.startsWith('SEMANTIC_')

/** The line as it is drawn. Key words, and the long ones of the last line, may be larger and heavier. */
export function piecesOf(line: string, isLast: boolean, style: SlideTextStyle, size: number): LinePiece[] {
  const { face, emphasis } = style
  const piece = (text: string, face: Face, size: number, opacity: number) => ({
    ...{ text, face, size, opacity },
    width: measureWithTracking(text, face, size),
  })
  if (!hasKeyWords(style)) return [piece(line, face, size, 1)]
  const keyFace = { ...face, weight: '900', isItalic: face.isItalic || emphasis === 'SEMANTIC_ITALIC' }
  return line.split(/(\s+)/).map((text) => {
    const isKey = isKeyWord(text) || (isLast && lettersIn(text) >= 7)
    return isKey ? piece(text, keyFace, Math.round(1.2 * size), 1) : piece(text, face, size, 0.94)
  })
}

export const widthOfLine = (line: string, isLast: boolean, style: SlideTextStyle, size: number): number =>
  piecesOf(line, isLast, style, size).reduce((sum, { width }) => sum + width, 0)

/** Measures lines at any size, but each word once: a full slide is tried at many sizes. */
export function rulerOf(style: SlideTextStyle): (line: string, isLast: boolean, size: number) => number {
  const { letterSpacing = 0 } = style.face
  const inks = new Map<string, number>()
  const inkOf = (text: string, isLast: boolean): number => {
    const key = `${isLast}${text}`
    const ink = inks.get(key) ?? widthOfLine(text, isLast, style, style.size) - letterSpacing * text.length
    inks.set(key, ink)
    return ink
  }
  return (line, isLast, size) => {
    const ink = wordsOf(line).reduce((sum, word) => sum + inkOf(`${word} `, isLast), -inkOf(' ', isLast))
    return (ink * size) / style.size + letterSpacing * line.length
  }
}
