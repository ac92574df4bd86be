/*
 * Steps the bars of one slide, in the deck and in the library song it came from, so that both hold
 * the same number.
 */
import { withBars } from '#library/songs/slide-bars'
import { findSong, putSong } from '#library/songs/song-library'
import { broadcastState } from '#live/windows/live-sync'
import { clamp, or } from '#model/basics/arithmetic'
import type { Slide } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { state } from '#state/state'

const decks = { program: 'liveWorshipState', preview: 'previewWorshipItem' } as const

/** Makes a slide of a deck last more or fewer bars, and that of its song with it. */
export function stepSlideBars(deck: keyof typeof decks, index: number, delta: number): void {
  const item = state[decks[deck]]
  const slide = item?.slides[index]
  if (!item || !slide) return
  // Stays within 1 to 64: 63 bars and a delta of 4 give 64.
  const bars = clamp((slide.bars ?? or(state.worshipAutoBarsState.defaultBars, 4)) + delta, 1, 64)
  const changed = (slides: Slide[]) => slides.with(index, withBars(slides[index] as Slide, bars))
  Object.assign(state, { [decks[deck]]: { ...item, slides: changed(item.slides) } })
  raise('worship')
  if (deck === 'program') broadcastState()

  const type = findSong('song', item.refId) ? 'song' : 'text'
  const song = findSong(type, item.refId)
  // The library song may have fewer slides than the deck, and with() throws a RangeError for an
  // index past the end.
  if (song?.slides[index]) putSong(type, { ...song, slides: changed(song.slides) })
}
