import type { Slide } from '#model/worship-records'

const wordsBefore = (slides: readonly Slide[], index: number): number =>
  slides.slice(0, index).reduce((count, { text }) => count + text.split(/\s+/).length, 0)

/** A slide that came in place of another one has that one's beginning: else each step of a slider would lead further back. */
const wantedWords = new WeakMap<Slide, number>()

/** Where the first words of a slide stand in the same text, cut anew. */
export function placeOfSameWords(before: readonly Slide[], index: number, now: readonly Slide[]): number {
  const slide = before[index]
  const wanted = (slide && wantedWords.get(slide)) ?? wordsBefore(before, index)
  const place = Math.max(
    0,
    now.findLastIndex((_, each) => wordsBefore(now, each) <= wanted),
  )
  const inItsPlace = now[place]
  if (inItsPlace) wantedWords.set(inItsPlace, wanted)
  return place
}
