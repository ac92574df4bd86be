/*
 * Shows the media bank as a grid of cards and decides what clicks, double clicks, drags and the
 * context menu do there. Cards report only an id, and the handlers look the item up in the bank
 * before acting. Selection is one set shared with the other bank modules: a click is offered to it
 * first, and the lasso works on the same ids. When the grid is empty, the text depends on the
 * search and the chosen tab.
 */
import { html } from 'lit-html'
import { convertMediaBankItemsKind } from '#library/media/bank'
import { deleteBankItem } from '#library/media/delete-item'
import { moveMediaBankAssetRelative } from '#library/media/order'
import { beginWithCardsInSight } from '#library/media/thumbnails'
import { addToBothLists, signOfMedia } from '#library/setlists/media-playlist'
import { getActiveCarouselProfile } from '#live/carousel/profiles'
import { openBankItem } from '#live/media-preview/open'
import type { MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { attachWindowsLassoSelection } from '#ui/dialogs/lasso'
import { cardGrid } from '#ui/lists/card-grid'
import { idsInSight } from '#ui/lists/cards-in-sight'
import { emptyState } from '#ui/lists/empty-state'
import { bankCard, step } from './bank-card'
import { playUnderPointer } from './hover-player'
import { canBecomeLoop } from './selection-bar'
import { itemsOfTab, nameOfTab, searched, selection, shownItems } from './shown-items'

/**
 * Searches the whole bank and not just the shown items; the result is undefined once the item is
 * gone.
 */
const itemOf = (id: string): MediaBankItem | undefined => state.videoLoopsBank.find((item) => item.id === id)

/**
 * The selection is asked first. Only a click that it does not take opens the item in the preview.
 */
function click(id: string, event: MouseEvent): void {
  const item = itemOf(id)
  if (item && !selection.takesClick(id, event)) openBankItem(item)
}

/** Two quick clicks that select show nothing to the hall. */
function launch(id: string, { shiftKey, ctrlKey, metaKey }: MouseEvent): void {
  if (!shiftKey && !ctrlKey && !metaKey) void actions.launchMediaObjectToLive?.(pressedHere(), itemOf(id))
}

/**
 * The item is taken when the menu opens. The pin and launch entries depend on actions that may not
 * be registered, and the loop entry on canBecomeLoop; each leaves an undefined value in its place
 * when it does not apply.
 */
function openMenu(id: string, event: MouseEvent): void {
  const item = itemOf(id)
  if (!item) return
  const { name, url, mediaType } = item
  const { addOrToggleQuickFavoriteItem: pin, launchMediaObjectToLive: launchNow } = actions
  openZolvaUniversalContextMenu(event, `${signOfMedia(item)} ${name}`, [
    pin && {
      label: '⭐ Fijar en Barra de Favoritos',
      // The pin stores name, address and type beside the id, as they were when the menu was
      // opened.
      onClick: () => pin({ kind: 'media', refId: id, mediaName: name, mediaUrl: url, name, mediaType }),
    },
    launchNow && { label: '🔴 Lanzar directo a VIVO', onClick: () => void launchNow(pressedHere(), itemOf(id), true) },
    { label: '👁 Abrir en Previo', onClick: () => openBankItem(item) },
    { label: '➕ Tirar a Playlist Media', onClick: () => addToBothLists(item) },
    { label: '⬅ Mover antes', onClick: step(id, -1) },
    { label: '➡ Mover después', onClick: step(id, 1) },
    canBecomeLoop(item)
      ? { label: '⇄ Pasar a Loops & Fondos', onClick: () => void convertMediaBankItemsKind([id], 'loop') }
      : undefined,
    { label: '🗑 Eliminar archivo', danger: true, onClick: () => deleteBankItem(item) },
  ])
}

/**
 * Can be built once, since it depends on no state; the next two texts name the current tab or
 * folder and are functions for that reason.
 */
const noSources = emptyState(html`
  No hay fuentes en vivo conectadas todavía.<br />
  Usá la barra de arriba para conectar una <b>🎥 Cámara USB / Capturadora HDMI / NDI Webcam Input</b> o
  <b>🖥 Capturar Ventana / Pantalla</b>.
`)

const noFiles = () =>
  emptyState(html`
    No hay archivos en <b>${nameOfTab()}</b> [${state.activeMediaFolder}].<br />
    Usá <b>📂 + Archivos</b> o <b>📁 Importar Carpeta</b> (acepta MP4/WEBM/MOV, PNG/JPG/WEBP y MP3/WAV/OGG/M4A).
  `)

const noAnnouncements = () =>
  emptyState(html`
    Este carrusel no tiene nada para mostrar: no hay imágenes ni videos en <b>${getActiveCarouselProfile().folder}</b>.<br />
    Elegí arriba otra carpeta, o importalos en <b>🖼 Imágenes</b>.
  `)

/**
 * Chooses the text for an empty grid. The search is blamed only if the tab has items: "boda"
 * without a match among 12 videos gives "Sin resultados", while in a tab with no videos at all the
 * hint on how to add files appears.
 */
function nothingShown() {
  const query = searched()
  if (query && itemsOfTab().length > 0) return emptyState(`Sin resultados para "${query}".`)
  if (state.activeMediaBankTab === 'slideshow') return noAnnouncements()
  return state.activeMediaBankTab === 'live_in' ? noSources : noFiles()
}

export function mountBankGrid(root: HTMLElement): void {
  // The lasso is given the selection's own set, not a copy, and its callback raises 'bank', one of
  // the topics on which the grid is redrawn.
  attachWindowsLassoSelection(root, '.picture-card', 'data-id', selection.ids, () => raise('bank'))
  playUnderPointer(root)
  // Passed as a function, so the cards in sight can be worked out when they are asked for and not
  // just at the mount.
  beginWithCardsInSight(() => idsInSight(root))
  // The last of the topics do not change the bank itself, but they can change a card's badge or
  // marks, so the grid has to follow them too.
  cardGrid(root, ['bank', 'playlist', 'onItsWay', 'view'], {
    items: shownItems,
    card: bankCard,
    empty: nothingShown,
    click,
    doubleClick: launch,
    openMenu,
    move: moveMediaBankAssetRelative,
  })
}
