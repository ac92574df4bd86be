import { clamp } from '#model/basics/arithmetic'
import type { Slide } from '#model/songs/worship-records'
import { areSameWords, placeOfSameWords } from './same-words'

export const isSameSlide = (a: Slide, b?: Slide) => a.text === b?.text && a.isBlank === b.isBlank

/** How many slides at the beginning are the same in both. */
function countSame(before: readonly Slide[], after: readonly Slide[]): number {
  const first = before.findIndex((slide, index) => !isSameSlide(slide, after[index]))
  return first < 0 ? before.length : first
}

/**
 * Where the slide of this index stands in the edited ones; where it is gone, the one that took its place. One that is
 * typed into may be split and joined again on the way, and is still among those that changed.
 */
export function placeAfterEdit(before: readonly Slide[], index: number, after: readonly Slide[]): number {
  const shown = before[index]
  const firstChanged = countSame(before, after)
  if (!shown || index < firstChanged) return index
  if (areSameWords(before, after)) return placeOfSameWords(before, index, after)
  const fromEnd = before.length - index
  const sameAtEnd = countSame(before.toReversed(), after.toReversed())
  if (fromEnd <= sameAtEnd) return after.length - fromEnd
  // Only among those that changed: the chorus may stand elsewhere, too.
  const moved = after.slice(firstChanged, after.length - sameAtEnd).findIndex((slide) => isSameSlide(shown, slide))
  if (moved >= 0) return firstChanged + moved
  const last = after.length - 1
  return clamp(index, 0, Math.max(0, Math.min(last, Math.max(firstChanged, last - sameAtEnd))))
}
