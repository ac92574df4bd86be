/*
 * Draws the bar of pinned items and answers clicks, Enter, the wheel and dragging on it. The pills
 * come from `state.quickFavoritesDock` and are drawn again on several topics, so that they also
 * show what is on air. Events are taken on the strip as a whole and lead back to an item by its
 * `uid`. Folding is kept under one key and becomes a class on the root when `favourites` is
 * raised.
 */
import { html, render } from 'lit-html'
import { triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { actions } from '#state/actions'
import { on, raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { countQuickClicks } from '#ui/controls/double-click'
import { isFolded, setFolded, unfoldForNow } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { answerClicks, clickOn, isOnControl, itemAt } from '#ui/lists/answer-clicks'
import { sortByDragging } from '#ui/lists/sort-by-dragging'
import { openFavouriteMenu, pill, placeFavourite } from './pill'
import './favourites.css'

const FOLD = 'zolvavj_qfav_collapsed_v71'

export const areFavouritesFolded = (): boolean => isFolded(FOLD)

/**
 * The raise makes the change visible: `showOrHide` listens to it.
 */
export function toggleFavourites(): void {
  setFolded(FOLD, !isFolded(FOLD))
  raise('favourites')
}

/** For what was just pinned. */
function showFavourites(): void {
  unfoldForNow(FOLD)
  raise('favourites')
}

const hint = html`
  <li class="remark one-line">
    Hacé <b>Clic Derecho → ⭐ Fijar en Barra de Favoritos</b> sobre cualquier ítem. Podés <b>arrastrarlos</b> para ordenar su
    posición.
  </li>
`

/**
 * With nothing pinned the hint takes the place of the pills, as a list item like them.
 */
const pills = () => (state.quickFavoritesDock.length > 0 ? state.quickFavoritesDock.map(pill) : hint)

/** What is needed at once, one click away from every view. Folded, it takes no room. */
export function mountFavourites(root: HTMLElement): void {
  render(
    html`
      <button class="qfav-label" title="Contraer / Mostrar Barra Superior de Favoritos" @click=${toggleFavourites}>
        ${label('⭐ {FAVORITOS RÁPIDOS:}')}
      </button>
      <ul id="quickFavItemsStrip"></ul>
    `,
    root,
  )
  actions.showFavourites = showFavourites
  const strip = element('quickFavItemsStrip')
  const showOrHide = () => root.classList.toggle('is-collapsed', areFavouritesFolded())
  // The listener below runs only from the next raise on, so the stored fold is applied once by
  // hand.
  showOrHide()
  on('favourites', showOrHide)
  keepDrawn(strip, ['favourites', 'onAir', 'overlays', 'playlist', 'worship', 'decks', 'carousel'], pills)

  const withItem =
    (act: (item: (typeof state.quickFavoritesDock)[number], event: MouseEvent) => void) =>
    (id: string, event: MouseEvent) => {
      // Looked up at the moment of the event; an item that has gone since the last drawing is
      // passed over.
      const item = state.quickFavoritesDock.find(({ uid }) => uid === id)
      if (item) act(item, event)
    }
  const countClicks = countQuickClicks()
  answerClicks(strip, {
    click: withItem((item, event) => {
      // A double click counts as one: the same press also takes it off.
      if (countClicks(item.uid, event) === 1) triggerQuickFavoriteItem(pressedHere(), item, event.shiftKey)
    }),
    // Nothing is left to do here, since the first click of the pair has already triggered the
    // item.
    doubleClick: () => undefined,
    openMenu: withItem((item, event) => openFavouriteMenu(event, item)),
  })
  strip.addEventListener('keydown', (event) => {
    const pill = itemAt(event)
    // Enter takes the same way as a click. Repeats of a held key are left out, and so is Enter on
    // the small buttons in the pill, which answer it themselves.
    if (pill && event.key === 'Enter' && !event.repeat && !isOnControl(event)) clickOn(pill, event)
  })
  // A mouse has but one wheel.
  strip.addEventListener('wheel', ({ deltaY }) => strip.scrollBy(deltaY, 0), { passive: true })
  sortByDragging(strip, placeFavourite)
}
