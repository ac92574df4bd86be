import { countLoad } from './loads'

/** Loads every family of the page before a text is measured: a canvas does not redraw itself when a family arrives late. */
export async function loadTypeFamilies(): Promise<void> {
  await Promise.allSettled([...document.fonts].map((face) => face.load()))
  countLoad()
}
