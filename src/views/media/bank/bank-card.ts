/*
 * Builds the picture card of one media item: its facts, badge, buttons, folder chooser and state
 * marks. Everything is worked out from the item and the shared state at the moment of drawing, and
 * nothing is remembered here. Presses go to the library for changes to the bank and the lists, and
 * to the live side for the logo and for sound on air. The step function is exported so that other
 * controls can move an item by the same rule as the arrows on the card.
 */
import { html, nothing } from 'lit-html'
import { changeBankItems } from '#library/media/bank'
import { deleteBankItem } from '#library/media/delete-item'
import { stepMediaBankAssetInFiltered } from '#library/media/order'
import { isForToday } from '#library/media/picked-files'
import { addToBothLists } from '#library/setlists/media-playlist'
import { assignMediaBankItemAsLogo } from '#live/logo/choose-logo'
import { isMediaOnAir } from '#live/media/is-on-air'
import { isMediaOnItsWay } from '#live/media/on-its-way'
import { openBankItem } from '#live/media-preview/open'
import type { MediaBankItem } from '#model/media/media-records'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { pressOnce } from '#ui/controls/press-once'
import { type CardButton, pictureCard } from '#ui/lists/picture-card'
import { folderOf, selection, shownItems } from './shown-items'

/**
 * A missing or zero duration shows as three dots instead of a time.
 */
const lengthOf = ({ duration }: MediaBankItem) => (duration ? fmtMediaSec(duration) : '...')
const soundOf = ({ audioEnabled }: MediaBankItem) => (audioEnabled ? '🔊' : '🔇')

/**
 * Puts the mark for today in front of the item's own facts. An unreadable item goes without it, so
 * its warning stands alone.
 */
function factsOf(item: MediaBankItem): string {
  return isForToday(item) && !item.isUnreadable ? `⏳ Solo hoy · ${ownFactsOf(item)}` : ownFactsOf(item)
}

/**
 * The order of the tests matters: unreadable comes before any type, and what passes them all is
 * described as a video. A looping sound gives "🎵 AUDIO 🔁" with its length, a video without loop
 * gives its sound sign, "1x" and its length.
 */
function ownFactsOf(item: MediaBankItem): string {
  const { mediaType, naturalW, naturalH, loopItem, isUnreadable } = item
  if (isUnreadable) return '⚠ No se puede abrir'
  if (mediaType === 'live') return `● EN VIVO · ${soundOf(item)}`
  // An image of 1920 by 1080 reads "1920×1080"; while its width is unknown, "HD" stands in.
  if (mediaType === 'image') return `🖼 IMG · ${naturalW ? `${naturalW}×${naturalH}` : 'HD'}`
  if (mediaType === 'audio') return `🎵 AUDIO ${loopItem ? '🔁' : '1x'} · ${lengthOf(item)}`
  return `${soundOf(item)} ${loopItem ? '🔁 Loop' : '1x'} · ${lengthOf(item)}`
}

const button = (act: string, icon: string, title: string, run: CardButton['run'], isOn?: boolean): CardButton => ({
  act,
  icon,
  title,
  run,
  isOn,
})

/**
 * Returns the handler and does not move anything yet. The shown items are read at the press, so
 * the move is made among those that pass the filter by then.
 */
export const step = (id: string, by: -1 | 1) => (): void => stepMediaBankAssetInFiltered(shownItems(), id, by)

/**
 * Buttons that do not apply leave false in the list, and the filter at the end drops them. The
 * star is for loops only; the logo button needs an image or video and a window that is not the
 * companion control.
 */
function buttonsOf(item: MediaBankItem): CardButton[] {
  const { id, kind, mediaType, favorite } = item
  // Sets the opposite of the value the card was drawn with, through a set of one id, since
  // changeBankItems works on sets.
  const mark = pressOnce(() => changeBankItems(new Set([id]), { favorite: !favorite }))
  return [
    button('before', '←', 'Mover antes (o arrastrá la tarjeta)', step(id, -1)),
    button('after', '→', 'Mover después (o arrastrá la tarjeta)', step(id, 1)),
    kind === 'loop' && button('fav', '★', 'Marcar como Favorito (también en Loops & Fondos)', mark, favorite),
    !state.IS_COMPANION_CONTROL_WIN &&
      (mediaType === 'image' || mediaType === 'video') &&
      button('logo', '🎬', "Usar este asset como 'Ir a Logo'", () => assignMediaBankItemAsLogo(item)),
    button('delete', '✕', 'Eliminar este asset', () => deleteBankItem(item)),
  ].filter((each) => each !== false)
}

/**
 * Shows the folder as plain text and as a chooser, with a class for each state. "Todas" is left
 * out because it stands for the whole bank and is no folder to put an item in.
 */
const folderSelect = (item: MediaBankItem) => html`
  <span class="at-rest">${folderOf(item)}</span>
  <select
    class="in-use"
    title="Asignar carpeta de organización"
    @change=${({ target }: Event) => changeBankItems(new Set([item.id]), { folder: (target as HTMLSelectElement).value })}
  >
    ${state.mediaFolders
      .filter((folder) => folder !== 'Todas')
      .map((folder) => html`<option .selected=${folder === folderOf(item)}>${folder}</option>`)}
  </select>
`

/**
 * Opens the item in the preview and then launches it, without waiting for the launch to end. The
 * card offers this button only for audio, and only where the launch action exists.
 */
function sound(item: MediaBankItem): void {
  openBankItem(item)
  void actions.launchMediaObjectToLive?.(pressedHere(), item, true)
}

/** Sounds at once and stays on air, also when it is pressed again. */
const airButton = (item: MediaBankItem) => html`
  <button
    class="btn small in-use"
    title="Sonar inmediatamente sobre el Loop activo"
    @click=${pressOnce(() => sound(item))}
  >
    ▶ Aire
  </button>
`

const listButton = (item: MediaBankItem) => html`
  <button class="btn small in-use" title="Enviar a Playlist y Setlist" @click=${pressOnce(() => addToBothLists(item))}>
    +Lista
  </button>
`

export function bankCard(item: MediaBankItem) {
  const { id, name, thumbDataUrl } = item
  // Being on air wins over the other states: such a card shows "● VIVO" even if it is also on its
  // way, and is not marked as prepared even if it is the selected one.
  const isOnAir = isMediaOnAir(item)
  return pictureCard({
    id,
    name,
    picture: html`<img alt="" decoding="async" draggable="false" src=${thumbDataUrl || nothing} />`,
    badge: isOnAir ? '● VIVO' : isMediaOnItsWay(item) ? '⏳ Cargando…' : undefined,
    hint: factsOf(item),
    buttons: buttonsOf(item),
    line: html`${folderSelect(item)}${listButton(item)}${item.mediaType === 'audio' && actions.launchMediaObjectToLive ? airButton(item) : nothing}`,
    marks: {
      'on-air': isOnAir,
      prepared: !isOnAir && id === state.selectedMediaBankId,
      selected: selection.ids.has(id),
    },
  })
}
