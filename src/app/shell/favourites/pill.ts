/*
 * Draws one pinned item, with its menu and its small buttons, and holds the edits of the list:
 * move by one, place at another item, remove. The edits all run through `change`, which hands the
 * new list to `setFavourites`. Triggering an item is left to `triggerQuickFavoriteItem`, where a
 * third argument of true prepares it in the preview only.
 */
import { html, nothing } from 'lit-html'
import { signOfMedia } from '#library/setlists/media-playlist'
import { setFavourites, triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { isQuickFavoriteItemOnAir } from '#live/running-order/on-air'
import { movedBy, movedTo } from '#model/basics/lists'
import { shortened } from '#model/basics/shortened'
import type { QuickFavoriteItem } from '#model/setlists/running-order-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { rowTool } from '#ui/lists/row-buttons'

/**
 * Media is left out of the type because its sign depends on the item itself. A new kind without a
 * sign here fails the type check.
 */
const signs: Record<Exclude<QuickFavoriteItem['kind'], 'media'>, string> = {
  preset: '🌌',
  overlay: '💬',
  carousel: '📢',
  presentation: '📊',
  song: '🎵',
  text: '📝',
  verse: '📖',
}

const signOf = (item: QuickFavoriteItem) => (item.kind === 'media' ? signOfMedia(item) : signs[item.kind])

/**
 * The list helpers are given items with an `id`, which here is a copy of the `uid`.
 */
type Keyed = QuickFavoriteItem & { id: string }

/** In another order, or one fewer. */
const change = (edit: (items: Keyed[]) => Keyed[]) => {
  // The edit gets copies, so the items in the state are not touched by it. The lent `id` is taken
  // off again before the list is handed on.
  const keyed = state.quickFavoritesDock.map((item) => ({ ...item, id: item.uid }))
  setFavourites(edit(keyed).map(({ id: _, ...item }) => item))
}

const moveFavourite = (uid: string, by: -1 | 1): void => change((items) => movedBy(items, uid, by))

export const placeFavourite = (uid: string, targetUid: string): void =>
  change((items) => movedTo(items, uid, targetUid))

/**
 * A `uid` that is not in the list leaves the same items in the same order.
 */
const removeFavourite = (uid: string): void => change((items) => items.filter(({ id }) => id !== uid))

const titleOf = (item: QuickFavoriteItem) => `${signOf(item)} ${item.name}`

/**
 * The menu keeps the item as it was on opening. Moving and removing go by `uid` instead, and so
 * work on the list as it is when an entry is chosen.
 */
export function openFavouriteMenu(event: MouseEvent, item: QuickFavoriteItem): void {
  openZolvaUniversalContextMenu(event, titleOf(item), [
    { label: '🔴 Disparar en VIVO ahora', onClick: () => triggerQuickFavoriteItem(pressedHere(), item) },
    { label: '👁 Preparar solo en Previo', onClick: () => triggerQuickFavoriteItem(pressedHere(), item, true) },
    { label: '⬅ Mover a la izquierda', onClick: () => moveFavourite(item.uid, -1) },
    { label: '➡ Mover a la derecha', onClick: () => moveFavourite(item.uid, 1) },
    { label: '🗑 Quitar de Barra de Favoritos', danger: true, onClick: () => removeFavourite(item.uid) },
  ])
}

/** Its dot has the colour of its kind, and is red while it is on air. */
export function pill(item: QuickFavoriteItem, index: number) {
  const { uid, kind, name } = item
  const isOnAir = isQuickFavoriteItemOnAir(item)
  // The line breaks belong to the text and show in the tooltip, so indenting these lines would
  // show there too.
  const title = `${titleOf(item)}
• 1 Clic: Disparar directo en VIVO
• Shift + Clic: Preparar en Previo
• Arrastrar: Reordenar posición
• Clic Derecho: Más opciones`
  // The ends get no arrow that leads nowhere: of three pills, index 0 has only the right one and
  // index 2 only the left one, and a single pill has neither. The name is shortened, but the
  // tooltip has it in full.
  return html`
    <li class="qfav-pill ${isOnAir ? 'on-air' : ''}" data-id=${uid}>
      ${index > 0 ? rowTool('◀', 'Mover a la izquierda', () => moveFavourite(uid, -1)) : nothing}
      <span class="qfav-name" role="button" tabindex="0" title=${title}>
        <i class="dot ${kind}"></i><i class="icon">${signOf(item)}</i> ${shortened(name, 26)}
      </span>
      ${index < state.quickFavoritesDock.length - 1 ? rowTool('▶', 'Mover a la derecha', () => moveFavourite(uid, 1)) : nothing}
      ${rowTool('✕', 'Quitar de favoritos', () => removeFavourite(uid))}
    </li>
  `
}
