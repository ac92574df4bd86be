import type { Slide } from '#model/songs/worship-records'

const wordsIn = ({ text }: Slide): number => text.split(/\s+/).length

const wordsOf = (slides: readonly Slide[]) => slides.map(({ text }) => text.split(/\s+/).join(' ')).join(' ')

/** Whether both are one text, only cut elsewhere. */
export const areSameWords = (before: readonly Slide[], now: readonly Slide[]): boolean =>
  wordsOf(before) === wordsOf(now)

/** A slide that came in place of another one has that one's beginning: else each step of a slider would lead further back. */
const wantedWords = new WeakMap<Slide, number>()

/** Where the first words of a slide stand in the same text, cut anew. */
export function placeOfSameWords(before: readonly Slide[], index: number, now: readonly Slide[]): number {
  const slide = before[index]
  const wanted =
    (slide && wantedWords.get(slide)) ?? before.slice(0, index).reduce((count, each) => count + wordsIn(each), 0)
  let end = 0
  const found = now.findIndex((each) => {
    end += wordsIn(each)
    return end > wanted
  })
  const place = found < 0 ? Math.max(0, now.length - 1) : found
  const inItsPlace = now[place]
  if (inItsPlace) wantedWords.set(inItsPlace, wanted)
  return place
}
