/*
 * Shows the slides on air and the slides prepared, and turns clicks on them into actions. The
 * decks are redrawn on 'worship', 'onAir' and 'preview'. One handler on the root serves both,
 * telling them apart by the id of the slide: a click jumps on air in the program deck but only
 * picks in the preview, and a double click there goes live.
 */
import { html, nothing } from 'lit-html'
import { launchPrepared } from '#live/worship/go-live'
import { pickPreviewSlide } from '#live/worship/preview'
import { jumpToWorshipSlide } from '#live/worship/slides'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { answerClicks } from '#ui/lists/answer-clicks'
import { keepInSight } from '#ui/lists/keep-in-sight'
import './decks.css'
import { nothingPrepared, previewDeck } from './preview-deck'
import { itemOnAir, programDeck } from './program-deck'

/** What is on air above what is prepared; one that stands alone takes all the room. */
function decks() {
  const live = itemOnAir()
  const item = state.previewWorshipItem
  // The hint that nothing is prepared appears only when nothing is on air either. A prepared item
  // without slides counts as nothing prepared.
  return html`
    ${live ? programDeck(live) : nothing}
    ${item?.slides.length ? previewDeck(item) : live ? nothing : nothingPrepared}
  `
}

/**
 * Sums up which slides are current in one string. Missing parts become empty: item "a" on air at
 * slide 2 with nothing prepared gives "a,2,,".
 */
function slidesInUse(): string {
  const { liveWorshipState: live, previewWorshipItem: item } = state
  return [live.refId, live.slideIdx, item?.refId, item?.slideIdx].join()
}

function click(id: string): void {
  // An id is the deck and the index with a blank between them, so "program 3" jumps to the slide
  // with index 3.
  const [deck, index] = id.split(' ')
  if (deck === 'program') jumpToWorshipSlide(pressedHere(), Number(index))
  else pickPreviewSlide(Number(index))
}

function doubleClick(id: string): void {
  const [deck, index] = id.split(' ')
  const item = state.previewWorshipItem
  // Only the preview answers a double click; in the program deck the single click has already done
  // the jump.
  if (deck === 'preview' && item) launchPrepared(pressedHere(), item, Number(index))
}

export function mountDecks(root: HTMLElement): void {
  keepDrawn(root, ['worship', 'onAir', 'preview'], decks)
  keepInSight(root, '.slide:is(.on-air, .prepared)', slidesInUse)
  answerClicks(root, { click, doubleClick, openMenu: () => undefined })
}
