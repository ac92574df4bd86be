import { findDeck, isSelected, removeDeck, replaceDeck } from '#library/decks/decks'
import { onDeckFromThere } from '#library/decks/share-decks'
import type { PresentationDeck } from '#model/media/media-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { closeLivePresentation } from './close'
import { slideOf } from './show-slide'
import { tellDeck } from './tell'

/** The slide on air stays, wherever it now stands. */
function followOnAir(before: PresentationDeck, deck: PresentationDeck): void {
  const live = state.livePresentationState
  if (!live.active || live.presId !== deck.id) return
  const shown = before.slides[live.slideIdx]?.index
  const place = deck.slides.findIndex(({ index }) => index === shown)
  state.livePresentationState = { ...live, ...slideOf(deck, place < 0 ? live.slideIdx : place) }
  tellDeck()
}

/** Keeps the deck on air as it is after a change in the second console. */
export const followDecksOnAir = (): void =>
  onDeckFromThere((before, deck) => {
    if (before && deck) followOnAir(before, deck)
    else if (before && state.livePresentationState.presId === before.id) closeLivePresentation(true)
  })

/** Changes a deck, also while it is on air. Answers whether the change was kept. */
function editDeck(deck: PresentationDeck): Promise<boolean> {
  const before = findDeck(deck.id)
  const isKept = replaceDeck(deck)
  if (before && !state.IS_COMPANION_CONTROL_WIN) followOnAir(before, deck)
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
  return editDeck({ ...deck, slides })
}

/** The deck goes, also from the air. Answers whether it will be gone after a restart. */
export function deleteDeck(presId: string): Promise<boolean> {
  const live = state.livePresentationState
  if (live.active && live.presId === presId) actions.closeLivePresentation?.(true)
  return removeDeck(presId)
}
