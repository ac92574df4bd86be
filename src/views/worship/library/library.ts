/*
 * Builds the library pane with its search field, list and toolbar, and holds the actions that
 * create a song or empty the whole library. The pane is a constant template with an empty list;
 * `mountLibrary` finds that list by its id and has it filled, so the pane must be in the document
 * first. Creating, exporting and emptying ask for the shown type when they are pressed.
 */
import { html } from 'lit-html'
import { exportedLibrary } from '#library/songs/import/export-songs'
import { newSong } from '#library/songs/new-song'
import { libraryOf, putSong, setLibrary } from '#library/songs/song-library'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { askToDelete, showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'
import { element } from '#ui/frame/element'
import { search } from '../search'
import './library.css'
import { textTo } from '#ui/controls/typed'
import { importButton } from './import-dialog'
import { answerSearchKey, mountLibraryList } from './library-list'
import { lyricsButton } from './lyrics-dialog'
import { shownType } from './shown-songs'

/** The second half of a double click leaves the cursor in the name's field. */
const keepFocus = (event: Event) => event.preventDefault()

/** The next thing typed is its name. It stands in the list, whatever was searched before. */
function create(): void {
  const type = shownType()
  const song = newSong(type)
  // The song is stored before it is previewed, so the library already knows it when the editor
  // opens.
  putSong(type, song)
  // Setting the value from code fires no input event, so `search` has to be told separately.
  element<HTMLInputElement>('worshipSearchInput').value = ''
  search('')
  previewWorshipSlideItem(song, type)
  // Right after the editor is drawn: a timer comes too late for the first letters.
  queueMicrotask(() => {
    const title = element<HTMLInputElement>('edSongTitle')
    // The whole title is selected, so the first letter typed replaces the one that `newSong` gave.
    title.select()
    // In a low window it stands below the words.
    title.scrollIntoView({ block: 'nearest' })
  })
}

/** The playlist and what is on air stay. */
async function empty(): Promise<void> {
  const type = shownType()
  const count = libraryOf(type).length
  // An empty library is answered with a message, without asking for a confirmation.
  if (count === 0) {
    showAlert('La biblioteca ya está vacía.')
    return
  }
  const what = type === 'song' ? `las ${count} Canciones` : `las ${count} entradas de Textos`
  const question =
    `¿Vaciar ${what} de este equipo?\n\n` +
    'Esto deja la base en cero lista para otro ministerio o para compilar el ejecutable limpio.'
  if (!(await askToDelete(question))) return
  // Both are cleared before the songs go, so neither editor nor preview keeps a song that the
  // library has lost. This happens whichever type they belong to.
  state.editingWorshipItem = null
  state.previewWorshipItem = null
  setLibrary(type, [])
  // Raised last, when all three changes are made, so that listeners find them complete.
  raise('worship')
}

/**
 * Without the jump to the top, new results would appear scrolled to where the former list stood.
 */
const searchFromTop = textTo((text) => {
  element('worshipLibraryList').scrollTop = 0
  search(text)
})

/**
 * The export takes the entire library of the shown type, whatever the search has narrowed the list
 * to, and reads it at the press.
 */
export const libraryPane = html`
  <input
    class="field"
    id="worshipSearchInput"
    type="search"
    placeholder="🔍 Buscar por título, frase de letra o autor..."
    title="Enter: Ver en Previo · Shift+Enter: Proyectar en VIVO"
    autocomplete="off"
    spellcheck="false"
    @input=${searchFromTop}
    @keydown=${answerSearchKey}
  />
  <ul class="card-grid list" id="worshipLibraryList"></ul>
  <div class="toolbar" id="worshipLibraryTools">
    <button class="btn small" id="newWorshipItemBtn" @mousedown=${keepFocus} @click=${pressOnce(create)}>+ Crear</button>
    ${importButton} ${lyricsButton}
    ${menu(
      { id: 'worshipLibraryMenu', title: 'Más de la biblioteca', look: 'btn quiet square small' },
      html`
        ${menuItem({
          id: 'exportWorshipDbBtn',
          text: '⬇ Exportar biblioteca',
          title: 'Exportar biblioteca de tu Ministerio a JSON',
          act: () => download(exportedLibrary(shownType(), libraryOf(shownType()))),
        })}
        ${menuItem({
          id: 'clearAllSongsDbBtn',
          text: '🗑 Vaciar biblioteca',
          title:
            'Vaciar todas las canciones/textos de este equipo (deja la base en cero lista para otro ministerio o para publicar el .exe limpio)',
          act: empty,
          isDestructive: true,
        })}
      `,
    )}
  </div>
`

export const mountLibrary = (): void => mountLibraryList(element('worshipLibraryList'))
