import { countLoad } from './loads'

/** What a window needs for its first picture comes between them. */
const AT_ONCE = 8

/** Loads every family of the page before a text is measured: a canvas does not redraw itself when a family arrives late. */
export async function loadTypeFamilies(): Promise<void> {
  const faces = [...document.fonts]
  while (faces.length > 0) await Promise.allSettled(faces.splice(0, AT_ONCE).map((face) => face.load()))
  countLoad()
}
