import { findDeck, isSelected } from '#library/decks/decks'
import type { PresentationDeck } from '#model/media/media-records'
import { getCachedPresImage } from '#program/decks/slide-pictures'
import { emitInternalEventForAutomation } from '#state/automation'
import { state } from '#state/state'
import { tellDeck } from './tell'

/** A fade that runs, but has nothing to show yet. */
export const STARTED = 0.02

/** The deck on air, until it begins to close. */
export function deckOnAir(): PresentationDeck | undefined {
  const { active, closing, presId } = state.livePresentationState
  return active && !closing ? findDeck(presId) : undefined
}

/** What is on air of a deck at one of its slides. Their pictures begin to load. */
export function slideOf({ slides }: PresentationDeck, slideIdx: number) {
  const [slide, next] = slides.slice(slideIdx, slideIdx + 2)
  const [curSlideUrl = '', nextSlideUrl = ''] = [slide?.dataUrl, next?.dataUrl]
  getCachedPresImage(curSlideUrl)
  getCachedPresImage(nextSlideUrl)
  return { slideIdx, curSlideUrl, nextSlideUrl, notes: slide?.notes ?? '' }
}

/** Changes to another slide of the deck on air, with the transition that was chosen last. */
export function showSlide(deck: PresentationDeck, index: number): void {
  const live = state.livePresentationState
  if (isSelected(deck)) state.pvwPresentationSlideIdx = index
  if (index === live.slideIdx) return
  const isCut = live.transType === 'cut' || live.transMs === 0
  state.livePresentationState = {
    ...live,
    ...slideOf(deck, index),
    prevSlideUrl: live.curSlideUrl,
    slideFadeAlpha: isCut ? 1 : STARTED,
  }
  tellDeck()
  emitInternalEventForAutomation('on_pres_slide', { name: deck.title, slide: index + 1 })
}
