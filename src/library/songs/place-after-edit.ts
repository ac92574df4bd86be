import { clamp } from '#model/arithmetic'
import type { Slide } from '#model/worship-records'

export const isSameSlide = (a: Slide, b?: Slide) => a.text === b?.text && a.isBlank === b.isBlank

/** How many slides at the beginning are the same in both. */
function countSame(before: readonly Slide[], after: readonly Slide[]): number {
  const first = before.findIndex((slide, index) => !isSameSlide(slide, after[index]))
  return first < 0 ? before.length : first
}

/** Where the slide of this index stands in the edited ones; where it is gone, the one that took its place. */
export function placeAfterEdit(before: readonly Slide[], index: number, after: readonly Slide[]): number {
  const shown = before[index]
  if (!shown || index < countSame(before, after)) return index
  const fromEnd = before.length - index
  if (fromEnd <= countSame(before.toReversed(), after.toReversed())) return after.length - fromEnd
  const moved = after.findIndex((slide) => isSameSlide(shown, slide))
  return moved < 0 ? clamp(index, 0, Math.max(0, after.length - 1)) : moved
}
