import { isSameSlide, placeAfterEdit } from '#library/songs/place-after-edit'
import type { Slide } from '#model/songs/worship-records'

/** The slide on air that was cut out of its song, and what is shown in its place. */
let cut: { slide: Slide; inItsPlace?: Slide } | undefined

/** Where the slide on air stands after an edit. One that was cut out comes back when it is pasted elsewhere, or when that is undone. */
export function placeOnAir(before: readonly Slide[], index: number, after: readonly Slide[]): number {
  const shown = before[index]
  // The operator may have gone to another slide since.
  if (cut && shown?.text !== cut.inItsPlace?.text) cut = undefined
  const { slide = shown } = cut ?? {}
  const found = after.findIndex((each) => slide && isSameSlide(slide, each))
  if (cut && found >= 0) {
    cut = undefined
    return found
  }
  const place = placeAfterEdit(before, index, after)
  if (slide && found < 0 && (cut || after.length < before.length)) cut = { slide, inItsPlace: after[place] }
  return place
}
