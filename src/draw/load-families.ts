import { countLoad } from './loads'

/** What a window needs for its first picture comes between them. */
const AT_ONCE = 8

const load = (faces: FontFace[]) => Promise.allSettled(faces.map((face) => face.load()))

/**
 * Loads every family of the page before a text is measured: a canvas does not redraw itself when a family arrives late.
 * What a drawing has asked for already goes first: after a breakdown the hall would read its song in other letters for seconds.
 */
export async function loadTypeFamilies(): Promise<void> {
  let faces = [...document.fonts]
  while (faces.length > 0) {
    const drawn = faces.filter(({ status }) => status === 'loading')
    await load(drawn.length > 0 ? drawn : faces.slice(0, AT_ONCE))
    if (drawn.length > 0) countLoad()
    faces = faces.filter(({ status }) => status === 'unloaded' || status === 'loading')
  }
  countLoad()
}
