import { findDeck, isSelected, removeDeck, replaceDeck } from '#library/decks/decks'
import type { PresentationDeck } from '#model/media/media-records'
import { state } from '#state/state'
import { closeLivePresentation } from './close'
import { slideOf } from './show-slide'
import { tellDeck } from './tell'

/** Changes a deck, also while it is on air: the slide there stays, wherever it now stands. Answers whether the change was kept. */
function editDeck(deck: PresentationDeck, placeOf = (index: number) => index): Promise<boolean> {
  const live = state.livePresentationState
  const isKept = replaceDeck(deck)
  if (!state.IS_COMPANION_CONTROL_WIN && live.active && live.presId === deck.id) {
    state.livePresentationState = { ...live, ...slideOf(deck, placeOf(live.slideIdx)) }
    tellDeck()
  }
  return isKept
}

/** The stage shows new notes of the slide on air at once. */
export async function setSlideNotes(presId: string, index: number, notes: string): Promise<boolean> {
  const deck = findDeck(presId)
  const slide = deck?.slides[index]
  return !deck || !slide || editDeck({ ...deck, slides: deck.slides.with(index, { ...slide, notes: notes.trim() }) })
}

/** Puts a slide in the place of another. */
export async function moveSlide(presId: string, from: number, to: number): Promise<boolean> {
  const deck = findDeck(presId)
  const slide = deck?.slides[from]
  if (!deck || !slide || from === to || !deck.slides[to]) return true
  if (isSelected(deck)) state.pvwPresentationSlideIdx = to
  const slides = deck.slides.toSpliced(from, 1).toSpliced(to, 0, slide)
  return editDeck({ ...deck, slides }, (index) => slides.indexOf(deck.slides[index] ?? slide))
}

/** The deck goes, also from the air. Answers whether it will be gone after a restart. */
export function deleteDeck(presId: string): Promise<boolean> {
  const live = state.livePresentationState
  if (live.active && live.presId === presId) closeLivePresentation(true)
  return removeDeck(presId)
}
