import type { Drawing } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'
import { letterArches, letterCircles } from './letter-rings'
import { wordColumns } from './word-columns'

const modes: Record<string, typeof wordColumns> = {
  concentric_arch: letterArches,
  concentric_circle: letterCircles,
}

/** The words of a paragraph in moving columns, or its letters on their way around rings. */
export const paragraph: Drawing = (frame) => {
  const { paragraph, textMode = 'roll' } = frame.layer
  const text = or(paragraph, 'HOY HA NACIDO UN SALVADOR · CRISTO EL SEÑOR · LUCAS 2:11 ·').trim()
  const draw = modes[textMode] ?? wordColumns
  draw(frame, text)
}
