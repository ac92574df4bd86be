/*
 * Searches lyrics online, cuts a chosen or pasted text into slides and saves it as a new library
 * song, which then goes to the preview or on air. `_currentRawOnlineLyric` keeps the uncut words,
 * and a change of the cutting options formats the text area from them again. Results and messages
 * are module variables shown by `draw`, while title, artist and words live in the form fields.
 * Saving reads the text area, so edits made by hand count, and afterwards `startAfresh` clears the
 * dialog's words and results.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { formatRawOnlineLyricsToEditorSlides, type LyricsCut } from '#library/songs/online/cut-lyrics'
import { type FoundLyrics, searchLyrics, withoutTimes } from '#library/songs/online/search-lyrics'
import { parseEditorTextToSlides } from '#library/songs/parse-editor-text'
import { markPastedSections } from '#library/songs/pasted-sections'
import { findSong } from '#library/songs/song-library'
import { editSong } from '#live/worship/edit-song'
import { goLiveWithSlideItem } from '#live/worship/go-live'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { newId } from '#model/basics/chance'
import { newestOnly } from '#model/basics/newest'
import { reasonOf } from '#model/basics/reason-of'
import type { Song } from '#model/songs/worship-records'
import { pressedHere } from '#state/press'
import { label } from '#ui/controls/label'
import { showAlert } from '#ui/dialogs/messages'
import { hideModal, redrawModal, showModal } from '#ui/dialogs/modal'
import { element } from '#ui/frame/element'
import './lyrics-dialog.css'

const ID = 'onlineLyricsSearchModal'

/**
 * The values go to the formatter as its `mode`. The first one is what a new dialog starts with,
 * since a select shows its first option.
 */
const modes: readonly [LyricsCut['mode'], string][] = [
  ['smart_short', '✨ Inteligente (Slides Cortos)'],
  ['smart_medium', '✨ Inteligente (Medios)'],
  ['2', 'Fijo: 2 renglones/slide'],
  ['3', 'Fijo: 3 renglones/slide'],
  ['4', 'Fijo: 4 renglones/slide'],
  ['0', 'Estrofa entera (Sin dividir)'],
]

/** The lyrics that the slides are cut from. */
let _currentRawOnlineLyric = ''
/**
 * Visible only while `message` is empty. A new search replaces them when its answer comes and not
 * when it starts.
 */
let found: FoundLyrics[] = []
/**
 * Compared by identity in `card`, so it has to be the very object from `found` for the card to be
 * marked.
 */
let chosen: FoundLyrics | undefined
let isSearching = false
/**
 * Each call returns a check that tells whether that search is still the newest. `startAfresh`
 * calls it too, just to outdate a search under way.
 */
const beginSearch = newestOnly()
/** Words that were pasted or changed: an answer that comes later does not replace them. */
let isEdited = false
let count = '0 opciones'
const howToSearch = html`
  Escribí arriba el nombre de la canción, artista o una frase de la letra y presioná <b>Enter</b> o <b>Buscar</b>.
`
/** What stands in place of the results. */
let message: unknown = howToSearch

/**
 * Also used for the select, of which only `value` is read.
 */
const field = (id: string) => element<HTMLInputElement>(id)
const textOf = (id: string) => field(id).value.trim()
const slidesField = () => element<HTMLTextAreaElement>('olPreviewRawTextarea')

/**
 * The template binds no values to the text fields, so a redraw leaves what was typed in them.
 */
const draw = (): void => redrawModal(ID, content)

/**
 * Cuts from the raw lyrics and not from the text on show, so going from 2 lines per slide to 4
 * does not build on the former breaks. The result replaces the whole text area, edits included.
 * Without raw lyrics the field stays as it is.
 */
function refreshOnlinePreviewFormatting(): void {
  if (!_currentRawOnlineLyric) return
  slidesField().value = formatRawOnlineLyricsToEditorSlides(_currentRawOnlineLyric, {
    mode: field('olLinesPerSlideSel').value as LyricsCut['mode'],
    addsIntro: field('olAddIntroBlankChk').checked,
    addsFinal: field('olAddOutroBlankChk').checked,
  })
}

/**
 * The raw lyrics must be set before the refresh, which reads them. The redraw at the end moves the
 * mark to the chosen card.
 */
function choose(song: FoundLyrics): void {
  chosen = song
  _currentRawOnlineLyric = song.lyrics
  field('olSelectedTitleInp').value = song.title.toUpperCase()
  field('olSelectedArtistInp').value = song.artist
  refreshOnlinePreviewFormatting()
  draw()
}

async function runOnlineLyricsSearch(): Promise<void> {
  const [title, artist] = [textOf('olSearchQueryInp'), textOf('olSearchArtistInp')]
  // "Sublime Gracia" and "John Newton" are searched as "Sublime Gracia John Newton"; an empty
  // field adds no space, so an artist alone is enough.
  const query = [title, artist].filter(Boolean).join(' ')
  if (!query) {
    field('olSearchQueryInp').focus()
    return
  }
  // Begun only after the check for an empty query, so pressing Enter in empty fields does not
  // outdate a running search.
  const isNewest = beginSearch()
  isSearching = true
  // From here on, only typing or pasting during this search keeps its first result from being
  // chosen.
  isEdited = false
  message = html`🔎 Buscando letras online para "<b>${title || artist}</b>"...`
  draw()
  try {
    const answer = await searchLyrics(query)
    // An outdated search leaves without touching `isSearching`, which now belongs to the newer
    // search or was already reset by `startAfresh`.
    if (!isNewest()) return
    found = answer
    count = `${found.length} opciones`
    message = found.length > 0 ? undefined : nothingFound(query)
    // The first result is chosen unasked, unless the user has changed the words meanwhile; then
    // the results are only listed.
    if (found[0] && !isEdited) choose(found[0])
  } catch (error) {
    if (!isNewest()) return
    message = `⚠ No se pudo conectar al buscador online (${reasonOf(error)}). Verificá tu conexión a internet o pegá la letra manualmente a la derecha.`
  }
  isSearching = false
  draw()
}

const nothingFound = (query: string) => html`
  No se encontraron resultados exactos para "<b>${query}</b>".<br />
  Probá buscando sólo el título, otra frase de la canción o pegá la letra directamente en el cuadro derecho.
`

/**
 * Words typed by hand have no raw lyrics yet, so the text area supplies them here. If it is blank
 * too, the raw lyrics stay empty and the refresh does nothing.
 */
function cutAgain(): void {
  _currentRawOnlineLyric ||= slidesField().value.trim()
  refreshOnlinePreviewFormatting()
}

/** Lyrics that are pasted in place of others are cut as well; a line pasted among them is left as it is. */
function cutPasted(): void {
  const { value, selectionStart, selectionEnd } = slidesField()
  // Read before the paste takes effect: in a text of 40 characters, a selection from 0 to 40 is
  // about to be replaced whole, a cursor at 10 is not. An empty field counts as whole, with 0 at
  // both ends.
  const isWhole = selectionStart === 0 && selectionEnd === value.length
  // Without raw lyrics each paste is cut, and words typed before it become part of the raw lyrics.
  if (_currentRawOnlineLyric && !isWhole) return
  // The paste event fires before the browser inserts the text, so the new value can only be read a
  // little later.
  setTimeout(() => {
    const pasted = slidesField().value
    if (!pasted.trim()) return
    _currentRawOnlineLyric = pasted
    refreshOnlinePreviewFormatting()
  }, 30)
}

/**
 * Gives undefined after an alert when there are no words or no slides come of them; nothing is
 * stored in either case.
 */
function buildSongFromOnlineModal(): Song | undefined {
  const text = slidesField().value.trim()
  if (!text) {
    showAlert('Seleccioná primero una canción de los resultados o pegá una letra en la vista previa.')
    return undefined
  }
  const slides = parseEditorTextToSlides(markPastedSections(text))
  if (slides.length === 0) {
    showAlert('No se detectaron diapositivas válidas.')
    return undefined
  }
  // A new id each time, so saving adds a song and does not overwrite one with the same title.
  const id = newId('ol')
  // An empty title falls back to the searched one and then to a fixed name; the author falls back
  // to the searched artist. `keepsSlides` is true if the words were found, pasted or cut here, and
  // false if they were only typed.
  editSong('song', id, {
    title: textOf('olSelectedTitleInp') || textOf('olSearchQueryInp') || 'NUEVA CANCIÓN IMPORTADA',
    author: textOf('olSelectedArtistInp') || textOf('olSearchArtistInp'),
    key: '',
    bpm: '',
    defaultThemeId: '',
    keepsSlides: _currentRawOnlineLyric !== '',
    slides,
  })
  // Read back from the library, so the caller goes on with the stored song.
  return findSong('song', id)
}

/** Leaves nothing of a saved song to the next one. */
function startAfresh(): void {
  // Outdates a search still under way, whose late answer would otherwise fill the cleared dialog.
  beginSearch()
  isSearching = false
  // The selector takes the text fields, which have no `type` attribute, and the text area.
  // Checkboxes and the select are not matched, so the cutting options stay for the next song.
  for (const text of document.querySelectorAll<HTMLInputElement>(`#${ID} :is(input:not([type]), textarea)`)) {
    text.value = ''
  }
  _currentRawOnlineLyric = ''
  found = []
  chosen = undefined
  count = '0 opciones'
  message = howToSearch
}

const saveAnd = (show: (song: Song) => void) => () => {
  // The song is built first, because `startAfresh` empties the fields it is read from. If that
  // fails, the dialog stays open with its words.
  const song = buildSongFromOnlineModal()
  if (!song) return
  hideModal(ID)
  startAfresh()
  show(song)
}

/**
 * The excerpt drops the time marks and joins all lines with single spaces before it is cut to 85
 * characters.
 */
const card = (song: FoundLyrics) => html`
  <button class=${classMap({ 'lyrics-card': true, selected: song === chosen })} @click=${() => choose(song)}>
    <b>🎵 ${song.title || 'Canción'}</b> <small>Elegir →</small>
    <span>🎤 ${song.artist || 'Artista desconocido'}${song.album ? ` · 💿 ${song.album}` : nothing}</span>
    <i>"${withoutTimes(song.lyrics).replace(/\s+/g, ' ').trim().slice(0, 85)}…"</i>
  </button>
`

/**
 * Enter works even while the search button is disabled; it starts a newer search and the earlier
 * answer is ignored.
 */
const searchField = (id: string, placeholder: string) => html`
  <input
    class="field"
    id=${id}
    placeholder=${placeholder}
    autocomplete="off"
    @keydown=${({ key }: KeyboardEvent) => key === 'Enter' && runOnlineLyricsSearch()}
  />
`

/**
 * `checked` is a plain attribute and not a binding, so the box starts ticked and a redraw does not
 * undo the user's choice.
 */
const emptySlideOption = (id: string, text: string, title: string) => html`
  <label title=${title}>
    <input type="checkbox" id=${id} checked @change=${refreshOnlinePreviewFormatting} /> ${text}
  </label>
`

/**
 * Drawn at the opening and again by each `draw`. A message takes the place of the result cards,
 * and the two closing buttons only hide the dialog, without clearing it.
 */
const content = () => html`
  <div class="lyrics-search">
    <header class="section-head">
      <h1 class="dialog-title">🌐 Buscador Online de Letras & Importador Rápido</h1>
      <button class="btn quiet square" id="closeOnlineLyricsModalBtn" aria-label="Cerrar" @click=${() => hideModal(ID)}>
        ✕
      </button>
    </header>
    <p>
      Buscá por <b>canción, artista o fragmento de la letra</b> (vía LRCLIB abierto + GitHub XML). Auto-divide las
      estrofas para proyección.
    </p>
    <div class="toolbar">
      ${searchField('olSearchQueryInp', '🔍 Canción o parte de la letra (Sublime Gracia, Castillo Fuerte, Santo Santo Santo)')}
      ${searchField('olSearchArtistInp', '🎤 Artista opcional (John Newton, Martín Lutero, Fanny Crosby)')}
      <button class="btn btn-primary" id="olRunSearchBtn" ?disabled=${isSearching} @click=${runOnlineLyricsSearch}>
        ${isSearching ? '⏳ Buscando...' : '🔍 Buscar'}
      </button>
    </div>
    <div class="lyrics-columns">
      <section>
        <h2>🎵 RESULTADOS ENCONTRADOS <small id="olResultsCountLbl">${count}</small></h2>
        <div id="olResultsListBox">${message ? html`<p>${message}</p>` : found.map(card)}</div>
      </section>
      <section>
        <h2>👁 VISTA PREVIA & AJUSTE DE DIAPOSITIVAS</h2>
        <div class="toolbar">
          ${emptySlideOption('olAddIntroBlankChk', '+Intro Vacío', 'Agrega un Slide vacío #1 (Intro) al inicio de la canción')}
          ${emptySlideOption('olAddOutroBlankChk', '+Final Vacío', 'Agrega un Slide vacío al final de la canción')}
          <select
            class="field"
            id="olLinesPerSlideSel"
            title="Modo de corte de diapositivas al importar"
            @change=${refreshOnlinePreviewFormatting}
          >
            ${modes.map(([value, text]) => html`<option value=${value}>${text}</option>`)}
          </select>
          <button
            class="btn"
            id="olReapplySmartCutBtn"
            title="Aplicar corte inteligente al texto pegado o editado abajo"
            @click=${cutAgain}
          >
            ✂️ Cortar
          </button>
        </div>
        <div class="toolbar">
          <input class="field" id="olSelectedTitleInp" placeholder="Título de la canción..." />
          <input class="field" id="olSelectedArtistInp" placeholder="Artista / Autor..." />
        </div>
        <textarea
          class="field"
          id="olPreviewRawTextarea"
          spellcheck="false"
          placeholder="Seleccioná una opción de la izquierda (o pegá cualquier letra acá) para previsualizar cómo quedan armados los slides..."
          @paste=${cutPasted}
          @input=${() => (isEdited = true)}
        ></textarea>
      </section>
    </div>
    <footer class="dialog-buttons">
      <p>
        💡 También podés pegar cualquier letra libre a la derecha y se auto-formateará a estrofas de 2 líneas con
        Intro/Final vacío.
      </p>
      <button class="btn" id="olCancelBtn" @click=${() => hideModal(ID)}>Cerrar</button>
      <button
        class="btn btn-primary"
        id="olImportSaveOnlyBtn"
        @click=${saveAnd((song) => previewWorshipSlideItem(song, 'song'))}
      >
        💾 Guardar en mi Biblioteca
      </button>
      <button class="btn btn-danger" id="olImportAndGoLiveBtn" @click=${saveAnd((song) => goLiveWithSlideItem(pressedHere(), song, 'song'))}>
        🔴 Importar y Lanzar a VIVO
      </button>
    </footer>
  </div>
`

/** Opened again, it has everything as it was left, but for a song that was saved. What was searched in the library is searched here at once. */
function open(): void {
  // Has to come before the fields are read, since the dialog's own inputs come from this content.
  showModal(ID, content(), () => hideModal(ID))
  const query = field('olSearchQueryInp')
  query.focus()
  const searched = field('worshipSearchInput').value.trim()
  // A query left from last time is neither replaced nor searched again, so the earlier results
  // stay.
  if (!searched || query.value) return
  query.value = searched
  runOnlineLyricsSearch()
}

export const lyricsButton = html`
  <button
    class="btn small"
    id="openOnlineLyricsSearchBtn"
    title="Buscar letra online por artista, título o frase de la canción e importarla en 1 clic"
    @click=${open}
  >
    ${label('🌐 Buscar Letra')}
  </button>
`
