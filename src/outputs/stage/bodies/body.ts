import type { StageFrame } from '../frame'

/** The room between the header and bands above and the bar and ribbon below. */
export interface StageBody extends StageFrame {
  top: number
  bottom: number
  /** How much of the width media take, 0.3 to 1. */
  mediaPart: number
  /** Media fill the room, with what is said about them over them. */
  isOverlaid: boolean
}

/** Where media without a column beside them stand: 16 to 9, in the middle. */
export function mediaArea({ w, y, margin, top, bottom, mediaPart, isOverlaid }: StageBody) {
  const from = top + Math.round(12 * y)
  const room = Math.max(60, bottom - from - Math.round(12 * y))
  const width = isOverlaid ? w - 2 * margin : Math.round((w - 2 * margin) * mediaPart)
  const height = Math.min(room, Math.round((width * 9) / 16))
  return { x: Math.round((w - width) / 2), y: from + Math.round((room - height) / 2), w: width, h: height }
}
