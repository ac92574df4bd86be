/*
 * Shows the slides of the selected deck as cards and turns presses on them into actions. The cards
 * are computed afresh from the state whenever they are asked for, and the grid hands back only
 * their ids, from which the slide is looked up again. Clicks and double clicks go through the
 * shared actions, while notes and moves change the deck and report when the change was not kept on
 * disk.
 */
import { html } from 'lit-html'
import { getSelectedPresentationDeck, selectDeck } from '#library/decks/decks'
import { moveSlide, setSlideNotes } from '#live/decks/edit-deck'
import { deckOnAir } from '#live/decks/show-slide'
import type { PresentationDeck, PresentationSlide } from '#model/media/media-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { zolvaPromptModal } from '#ui/dialogs/prompt'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { pictureCard } from '#ui/lists/picture-card'
import { tellUnlessKept } from './import-status'

interface SlideCard {
  /** The deck, and the place in it. */
  id: string
  deck: PresentationDeck
  slide: PresentationSlide
  index: number
}

/**
 * Joins deck id and index, as in "abc 2" for the third slide of deck "abc". placeOf reads the
 * piece after the first space, so a deck id must contain none. Without a selected deck the list is
 * empty.
 */
function slideCards(): SlideCard[] {
  const deck = getSelectedPresentationDeck()
  return deck?.slides.map((slide, index) => ({ id: `${deck.id} ${index}`, deck, slide, index })) ?? []
}

/**
 * The index alone is not enough: another deck may be on air at the same place.
 */
const isOnAir = ({ id }: PresentationDeck, index: number) =>
  deckOnAir()?.id === id && state.livePresentationState.slideIdx === index

/** The slide on air, or else the one in preview. */
function shownSlide(): string | undefined {
  // If the deck on show is not the one on air, no card matches and the previewed index decides. An
  // index beyond the last slide gives undefined.
  const cards = slideCards()
  return (cards.find(({ deck, index }) => isOnAir(deck, index)) ?? cards[state.pvwPresentationSlideIdx])?.id
}

/** The place of a card in the deck on show. */
const placeOf = (id: string) => Number(id.split(' ')[1])

async function editNotes({ deck, slide, index }: SlideCard): Promise<void> {
  const question = `📝 Notas del Orador para ${deck.title} — Diapositiva #${index + 1}:`
  const notes = await zolvaPromptModal(question, slide.notes, 'many')
  // Null leaves the notes as they were, while an empty text is an answer and clears them.
  if (notes !== null) await tellUnlessKept(setSlideNotes(deck.id, index, notes))
}

const hint = '1 Clic: Previo · Doble Clic: VIVO · Clic Derecho: Ver/Editar Notas del Orador'

function card(shown: SlideCard) {
  const { id, deck, slide, index } = shown
  // A slide that is both on air and in preview is marked as on air only. The third slide then has
  // the badge "● VIVO #3".
  const isLive = isOnAir(deck, index)
  const title = slide.notes ? `${hint}\n\n📝 NOTAS: ${slide.notes}` : hint
  return pictureCard({
    id,
    name: slide.label || `Diapositiva ${index + 1}`,
    picture: html`<img alt="" decoding="async" draggable="false" title=${title} .src=${slide.dataUrl} />`,
    badge: `${isLive ? '● VIVO ' : ''}#${index + 1}`,
    hint: slide.notes ? '📝 Notas' : undefined,
    buttons: [{ act: 'notes', icon: '📝', title: 'Ver/Editar Notas del Orador', run: () => editNotes(shown) }],
    marks: { 'on-air': isLive, prepared: !isLive && state.pvwPresentationSlideIdx === index },
  })
}

const empty = () =>
  emptyState(html`
    Importá un archivo .PDF, .PPTX o una Secuencia / Carpeta de Imágenes para ver y disparar todas sus diapositivas desde
    aquí.<br />
    <small>1 Clic: Previo · Doble Clic: Sale en VIVO · Flechas ◀ / ▶ avanzan en vivo</small>
  `)

export function mountSlideGrid(root: HTMLElement): void {
  // Looks in the present cards, so an id from a deck no longer selected finds nothing and the
  // handlers below do nothing.
  const cardOf = (id: string) => slideCards().find((shown) => shown.id === id)
  cardGrid<SlideCard>(root, ['decks', 'view'], {
    current: shownSlide,
    items: slideCards,
    card,
    empty,
    click: (id) => actions.jumpToPresentationSlide?.(pressedHere(), placeOf(id)),
    doubleClick(id) {
      const shown = cardOf(id)
      if (!shown) return
      // The deck and slide are selected first, so the preview already agrees with what then goes
      // on air.
      selectDeck(shown.deck.id, shown.index)
      actions.goLiveWithPresentation?.(pressedHere(), shown.deck.id, shown.index)
    },
    openMenu(id, event) {
      // Keeps the browser's own context menu from opening over the notes.
      event.preventDefault()
      const shown = cardOf(id)
      if (shown) void editNotes(shown)
    },
    // The dragged card gives the deck and the old place, and the target's id gives the new one.
    // Both indexes count from 0.
    move(id, targetId) {
      const shown = cardOf(id)
      if (shown) void tellUnlessKept(moveSlide(shown.deck.id, shown.index, placeOf(targetId)))
    },
  })
}
