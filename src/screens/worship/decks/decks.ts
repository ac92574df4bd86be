import { html, nothing } from 'lit-html'
import { pickPreviewSlide } from '#live/worship/preview'
import { jumpToWorshipSlide } from '#live/worship/slides'
import { on } from '#state/hub'
import { state } from '#state/state'
import { answerClicks } from '#ui/answer-clicks'
import { keepDrawn } from '#ui/keep-drawn'
import './decks.css'
import { launch, nothingPrepared, previewDeck } from './preview-deck'
import { itemOnAir, programDeck } from './program-deck'

/** What is on air above what is prepared; one that stands alone takes all the room. */
function decks() {
  const live = itemOnAir()
  const item = state.previewWorshipItem
  return html`
    ${live ? programDeck(live) : nothing}
    ${item?.slides.length ? previewDeck(item) : live ? nothing : nothingPrepared}
  `
}

/** Brings a slide into sight when it comes on air or is picked; at other times the operator may look elsewhere. */
function keepInSight(root: HTMLElement): void {
  let last = ''
  on('worship', () => {
    const { liveWorshipState: live, previewWorshipItem: item } = state
    const shown = [live.refId, live.slideIdx, item?.refId, item?.slideIdx].join()
    if (shown === last) return
    last = shown
    requestAnimationFrame(() => {
      for (const slide of root.querySelectorAll('.slide:is(.on-air, .prepared)')) {
        slide.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
      }
    })
  })
}

function click(id: string): void {
  const [deck, index] = id.split(' ')
  if (deck === 'program') jumpToWorshipSlide(Number(index))
  else pickPreviewSlide(Number(index))
}

function doubleClick(id: string): void {
  const [deck, index] = id.split(' ')
  const item = state.previewWorshipItem
  if (deck === 'preview' && item) launch(item, Number(index))
}

export function mountDecks(root: HTMLElement): void {
  keepDrawn(root, 'worship', decks)
  keepInSight(root)
  answerClicks(root, { click, doubleClick, openMenu: () => undefined })
}
