import { keptFields, stateFields } from '#model/desk/state-fields'
import type { LivePresentationState } from '#model/media/media-records'
import { stepProgramFades } from '#program/media-fades'
import { state } from '#state/state'

/** The browser forgets it with the window, but not when the page breaks down. */
const KEY = 'zolvavj_second_console_plays'

/** All else on air the second console hears from the main one. */
const ownFields = keptFields.filter((field) => !('shared' in stateFields[field]) && field !== 'logoSource')

/** Its pictures are stored with the deck: each step would send megabytes. */
export const withoutPictures = (deck: LivePresentationState): LivePresentationState => ({
  ...deck,
  prevSlideUrl: '',
  curSlideUrl: '',
  nextSlideUrl: '',
})

/** Keeps what the second console plays by itself. */
export function keepOwn(): void {
  const own = Object.fromEntries(ownFields.map((field) => [field, state[field]]))
  const livePresentationState = withoutPictures(state.livePresentationState)
  // What is too large to be kept must not leave what played before in its place.
  sessionStorage.removeItem(KEY)
  sessionStorage.setItem(KEY, JSON.stringify({ ...own, livePresentationState }))
}

/** The hall has it still: the second console goes on with it. */
export function bringBackOwn(): void {
  const before = state.IS_COMPANION_CONTROL_WIN && sessionStorage.getItem(KEY)
  if (!before) return
  Object.assign(state, JSON.parse(before))
  stepProgramFades(state, Infinity, Infinity)
}
