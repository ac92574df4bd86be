import { findDeck, getSelectedPresentationDeck } from '#library/decks/decks'
import { goesOnAir, isCalledOff } from '#live/switcher/off-air'
import { clamp } from '#model/basics/arithmetic'
import { emitInternalEventForAutomation } from '#state/automation'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { restartPresAutoAdvanceTimer } from './auto-advance'
import { STARTED, slideOf } from './show-slide'
import { tellDeck } from './tell'

/** Puts a deck on air, or without an id the selected one, and answers whether there was one. In place of another deck it stands there at once. */
export function goLiveWithPresentation(press: Press, presId: string, startIdx = 0): boolean {
  // One that was deleted must not bring another on air.
  const deck = presId ? findDeck(presId) : getSelectedPresentationDeck()
  if (!deck || deck.slides.length === 0 || isCalledOff(press, 'deck')) return false
  const live = state.livePresentationState
  const slide = slideOf(deck, clamp(startIdx, 0, deck.slides.length - 1))
  state.livePresentationState = {
    ...live,
    ...slide,
    active: true,
    closing: false,
    alpha: live.active ? live.alpha : STARTED,
    slideFadeAlpha: 1,
    // Stays until the new slide has loaded.
    prevSlideUrl: live.active ? live.curSlideUrl : '',
    presId: deck.id,
    title: deck.title,
    totalSlides: deck.slides.length,
  }
  tellDeck()
  goesOnAir(press, 'deck')
  restartPresAutoAdvanceTimer()
  emitInternalEventForAutomation('on_pres_start', { name: deck.title, slide: slide.slideIdx + 1 })
  return true
}
