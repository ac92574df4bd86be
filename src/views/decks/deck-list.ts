/*
 * Keeps the list of presentations drawn and answers what is done to its rows. Rows are built from
 * state.presentationsDb, with marks for the deck on air and the selected one. Clicks, menu
 * entries, row tools and dragging end in the library functions for selecting, moving and deleting,
 * or in the action that goes live. Mounting is the only entry point and ties these parts to one
 * root element.
 */
import { html } from 'lit-html'
import { findDeck, getSelectedPresentationDeck, movePresentationDeckItem, selectDeck } from '#library/decks/decks'
import { deleteDeck } from '#live/decks/edit-deck'
import { deckOnAir } from '#live/decks/show-slide'
import type { PresentationDeck } from '#model/media/media-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askToDelete } from '#ui/dialogs/messages'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { answerClicks } from '#ui/lists/answer-clicks'
import { emptyState } from '#ui/lists/empty-state'
import { listRow } from '#ui/lists/list-row'
import { rowTool } from '#ui/lists/row-buttons'
import { sortByDragging } from '#ui/lists/sort-by-dragging'
import { tellUnlessKept } from './import-status'

function launch(id: string): void {
  // Selecting comes before going live, so the deck panel, which compares the selected deck with
  // the one on air, shows the deck that was launched.
  selectDeck(id)
  actions.goLiveWithPresentation?.(pressedHere(), id)
}

/** With its slides, since a corrected deck has the title of the one before. */
async function remove({ id, title, slides }: PresentationDeck): Promise<void> {
  // Nothing is deleted until the question is answered with yes. The running deletion is then
  // handed over as a promise, so its outcome can be told.
  if (await askToDelete(`¿Eliminar la presentación "${title}" (${slides.length} diapos)?`))
    await tellUnlessKept(deleteDeck(id))
}

/**
 * Turns a step into the id of a neighbour, the form in which dragging also names its target. With
 * decks A, B, C, moving B by -1 names A; moving A by -1 finds no neighbour and passes undefined.
 */
const move = ({ id }: PresentationDeck, places: number) => {
  const { presentationsDb: decks } = state
  movePresentationDeckItem(id, decks[decks.findIndex((deck) => deck.id === id) + places]?.id)
}

/**
 * The first slide serves as picture, and a deck without slides gets an empty source. Both marks
 * can be set on one row, as being selected and being on air are separate facts.
 */
const row = (deck: PresentationDeck) => {
  const { id, title, kindBadge, slides } = deck
  return listRow({
    id,
    sign: '📊',
    name: title,
    picture: html`<img alt="" decoding="async" loading="lazy" .src=${slides[0]?.dataUrl ?? ''} />`,
    detail: `${kindBadge || 'SLIDES'} · ${slides.length} diapos`,
    tools: [
      rowTool('↑', 'Subir (o arrastrá)', () => move(deck, -1)),
      rowTool('↓', 'Bajar (o arrastrá)', () => move(deck, 1)),
      rowTool('✕', 'Eliminar presentación', () => remove(deck)),
    ],
    marks: { 'on-air': deckOnAir()?.id === id, selected: getSelectedPresentationDeck()?.id === id },
  })
}

const list = () =>
  state.presentationsDb.length > 0
    ? state.presentationsDb.map(row)
    : emptyState(html`
        Sin presentaciones cargadas.<br />
        Usá los botones de arriba para importar PPTX, PDF o Imágenes.
      `)

function openMenu(id: string, event: MouseEvent): void {
  // The menu gets only the id of a row, so the deck is looked up again, and no menu opens if it is
  // gone.
  const deck = findDeck(id)
  if (!deck) return
  const { title } = deck
  const { addOrToggleQuickFavoriteItem: pin, addMasterEventItem: add } = actions
  // Entries for favourites and setlist depend on their actions: where one is missing, undefined
  // takes its place in the list.
  openZolvaUniversalContextMenu(event, `📊 ${title}`, [
    pin && {
      label: '⭐ Fijar en Barra de Favoritos',
      onClick: () => pin({ kind: 'presentation', refId: id, name: title }),
    },
    { label: '🔴 Lanzar en VIVO (Slide #1)', onClick: () => launch(id) },
    { label: '👁 Abrir Diapositivas en Previo', onClick: () => selectDeck(id) },
    add && {
      label: '📅 Enviar al Setlist',
      // This action names the id presId, while the favourites call it refId; mixing them up would
      // lose the link to the deck.
      onClick: () => add({ kind: 'presentation', presId: id, name: `📊 ${title}` }),
    },
    { label: '🗑 Eliminar Presentación', danger: true, onClick: () => remove(deck) },
  ])
}

/**
 * Needs to run once for a root: redraws come from the 'decks' key, and the handlers work by row
 * ids, not by the drawn elements.
 */
export function mountDeckList(root: HTMLElement): void {
  keepDrawn(root, 'decks', list)
  answerClicks(root, { click: (id) => selectDeck(id), doubleClick: launch, openMenu })
  sortByDragging(root, movePresentationDeckItem)
}
