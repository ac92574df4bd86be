/*
 * Fills the library list with song cards and carries out what is done to them: preview, going
 * live, reordering, deleting and the context menu. Clicks and moves give only ids, and the
 * handlers look up the type and the song at that moment, so they follow the type now shown. Keys
 * from the search field arrive through `answerSearchKey`, which works on the first song of the
 * same `shownSongs` that fill the list. Changes to the library go through `setLibrary`.
 */
import { html } from 'lit-html'
import { addToMeeting, signOf } from '#library/songs/meeting-playlist'
import { findSlide, wordsKey } from '#library/songs/search-songs'
import { findSong, libraryOf, setLibrary } from '#library/songs/song-library'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { movedTo } from '#model/basics/lists'
import type { Song, SongType } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askToDelete } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { searched, showFoundSlide } from '../search'
import { shownSongs, shownType } from './shown-songs'
import { songRow } from './song-row'

/**
 * `showFoundSlide` is not told which song is meant, so it comes after the preview has been set.
 */
function preview(song: Song | undefined, type: SongType): void {
  previewWorshipSlideItem(song, type)
  showFoundSlide()
}

/** Who asks for a line that is being sung wants its slide, who asks for a title the first one. */
const askedSlide = ({ title, slides }: Song): number =>
  wordsKey(title).includes(wordsKey(searched())) ? 0 : Math.max(0, findSlide(slides, searched()))

/** As in the Bible, Enter prepares the first that was found, with Shift or Ctrl it goes on air; ↓ leads into the list. */
export function answerSearchKey(event: KeyboardEvent): void {
  const { key, repeat, isComposing, shiftKey, ctrlKey, metaKey } = event
  // Held keys must not launch a song repeatedly, and keys of an input method's composition belong
  // to the text. With nothing searched, Enter does nothing here, so no song goes on air by
  // accident from an empty field.
  if (repeat || isComposing || !['Enter', 'ArrowDown'].includes(key) || !searched()) return
  const [first] = shownSongs()
  if (!first) return
  // Comes after the checks, so a key that is not answered keeps its usual effect in the field.
  event.preventDefault()
  if (key === 'ArrowDown') {
    element('worshipLibraryList').querySelector<HTMLElement>('[data-id]')?.focus()
  } else if (shiftKey || ctrlKey || metaKey) {
    // The slide is 0 when the title contains the search. Otherwise it is the slide with the line,
    // say 3, and a result below zero, when no slide matches, becomes 0.
    goLiveWithSlideItem(pressedHere(), first, shownType(), { slideIdx: askedSlide(first) })
    // From now on the arrows are for its slides.
    ;(event.target as HTMLElement).blur()
  } else {
    preview(first, shownType())
  }
}

/**
 * The library is read after the answer, so changes made while the question stood open are kept.
 */
async function askToRemove({ id, title }: Song, type: SongType): Promise<void> {
  if (!(await askToDelete(`¿Eliminar "${title}"?`))) return
  setLibrary(
    type,
    libraryOf(type).filter((song) => song.id !== id),
  )
}

/**
 * Type and song are held from the opening of the menu, so its entries act on them even if another
 * type is shown by the time of the click.
 */
function openMenu(id: string, event: MouseEvent): void {
  const type = shownType()
  const song = findSong(type, id)
  if (!song) return
  const { title } = song
  // The action may not be registered; the first entry is then undefined in place of a menu item.
  const pin = actions.addOrToggleQuickFavoriteItem
  openZolvaUniversalContextMenu(event, `${signOf[type]} ${title}`, [
    pin && { label: '⭐ Fijar en Barra de Favoritos', onClick: () => pin({ kind: type, refId: id, name: title }) },
    { label: '🔴 Proyectar en VIVO', onClick: () => goLiveWithSlideItem(pressedHere(), song, type) },
    { label: '👁 Abrir en Previo / Editar', onClick: () => preview(song, type) },
    { label: '📋 Sumar a Playlist de Reunión', onClick: () => addToMeeting(type, song) },
    { label: '🗑 Eliminar', danger: true, onClick: () => askToRemove(song, type) },
  ])
}

/** Why no song is there, and what brings some. */
function nothingShown() {
  // A library that has songs while the list is empty means that the search found none.
  const type = shownType()
  if (libraryOf(type).length > 0) return emptyState(`Sin resultados para "${searched()}".`)
  return emptyState(
    type === 'song'
      ? html`
          <b>🎵 Biblioteca limpia para tu ministerio.</b><br />
          Importá tu archivo de <b>Holyrics (.json/.xml)</b> con <b>📂 Importar</b>, buscá canciones en vivo con
          <b>🌐 Buscar Letra</b> o tocá <b>+ Crear</b>.
        `
      : html`
          <b>📝 Tu biblioteca de textos está vacía.</b><br />
          Usá <b>+ Crear</b> o <b>📂 Importar</b> para cargar los bosquejos de tu ministerio.
        `,
  )
}

export function mountLibraryList(root: HTMLElement): void {
  cardGrid(root, ['worship', 'view'], {
    items: shownSongs,
    card: (song) => songRow(song, shownType(), searched()),
    empty: nothingShown,
    click: (id) => preview(findSong(shownType(), id), shownType()),
    doubleClick: (id) => goLiveWithSlideItem(pressedHere(), findSong(shownType(), id), shownType()),
    openMenu,
    // The move is made in the whole library and not in the shown songs, so those hidden by a
    // search are not lost.
    move: (id, targetId) => setLibrary(shownType(), movedTo(libraryOf(shownType()), id, targetId)),
  })
}
