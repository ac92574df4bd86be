/*
 * Builds an invented song, so that a display can be judged while nothing is on air. It lays a
 * title, a key and two slides over the worship state at start, and the result is drawn along the
 * same path as a real song.
 */
import { type CustomSlideTag, liveWorshipAtStart, type Slide } from '#model/songs/worship-records'
import type { StageItem } from './slide-blocks'

const slide = (tag: string, text: string, metaTags: Record<string, string>): Slide => ({
  tag,
  text,
  isBlank: false,
  metaTags,
})

const notes = {
  ACORDES: 'G     D/F#     Em7     Cadd9',
  CUE: 'Sube intensidad en el coro',
  COMENTARIO: 'Invitar a cantar a capela',
  TAB: 'e|--3--2--0--|',
}

/** Shows whoever sets up a display how it will look, with a line for every tag. */
export function sampleSong(tags: readonly CustomSlideTag[]): StageItem {
  // Only codes without a note of their own get filler text. These entries are spread after
  // `notes`, so a code present in both would lose its realistic example.
  const others = tags.filter(({ code }) => !(code in notes)).map(({ code }) => [code, `Texto de muestra #${code}`])
  return {
    ...liveWorshipAtStart(),
    active: true,
    title: 'CANCIÓN DE MUESTRA',
    key: 'G',
    slides: [
      slide('VERSO 1', 'CANTAMOS JUNTOS AL AMANECER\nCON VOZ DE GRATITUD', { ...notes, ...Object.fromEntries(others) }),
      slide('CORO', 'TODA LA TIERRA CANTE\nUNA NUEVA CANCIÓN', { ACORDES: 'C     G/B     Am7     D' }),
    ],
  }
}
