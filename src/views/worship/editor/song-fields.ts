/*
 * Draws the fields above the text of a song: title, category, author, music and looks. Each input
 * hands over only its own field, which is merged into the form and written at once. The inputs are
 * set from the form on each draw, so it decides what stands in them.
 */
import { html, nothing } from 'lit-html'
import { live } from 'lit-html/directives/live.js'
import type { SongType } from '#model/songs/worship-records'
import { state } from '#state/state'
import { textTo } from '#ui/controls/typed'
import { element } from '#ui/frame/element'
import { applySongEditorChangesRealtime, form, type TypedField } from './form'
import { songLooks } from './song-looks'

/** After a song's name come its words. */
function goOnWithWords(event: KeyboardEvent): void {
  // While an input method composes a word, Enter confirms that word and must not move the focus.
  if (event.key !== 'Enter' || event.isComposing) return
  event.preventDefault()
  element('edSongSlidesRaw').focus()
}

/**
 * `live` compares with what the input really holds, not with the value drawn last. The form keeps
 * blanks at the end, so a redraw does not take away the one just typed between two words.
 */
const field = (id: string, name: TypedField, placeholder: string, title: string) => html`
  <input
    class="field small"
    id=${id}
    placeholder=${placeholder}
    title=${title}
    autocomplete="off"
    .value=${live(form[name])}
    @keydown=${goOnWithWords}
    @input=${textTo((text) => applySongEditorChangesRealtime({ [name]: text }))}
  />
`

/** Files the song in the other library, too. */
function setCategory(catType: SongType): void {
  const open = state.editingWorshipItem
  if (!open) return
  // Must come before the write, which takes the type from here; the other way round the song would
  // be edited under its old one. The id stays the same.
  state.editingWorshipItem = { ...open, catType }
  applySongEditorChangesRealtime()
}

/**
 * The keys come back from the select as the new `catType`, so they have to be values of
 * `SongType`.
 */
const categories = { song: '🎵 Canción', text: '📝 Texto' } as const

const category = (chosen: SongType) => html`
  <select
    class="field small"
    id="edSongCategory"
    title="Categoría del ítem"
    @change=${({ target }: Event) => setCategory((target as HTMLSelectElement).value as SongType)}
  >
    ${Object.entries(categories).map(
      ([type, name]) => html`<option value=${type} .selected=${live(type === chosen)}>${name}</option>`,
    )}
  </select>
`

/**
 * Left out for a text, but the form still holds key and tempo and hands them on with each write.
 */
const musicFields = () => html`
  ${field('edSongKey', 'key', 'Tono (G)', 'Tonalidad musical (se muestra en salidas con Acordes habilitados)')}
  ${field('edSongBpm', 'bpm', 'BPM', 'Tempo en pulsos por minuto (BPM)')}
`

/** What a song or text is called and brings along; a text has no music. */
export const songFields = (type: SongType) => html`
  <div class="editor-row">
    ${field('edSongTitle', 'title', 'Título de Canción o Texto...', 'Título principal de la canción o texto')}
    ${category(type)}
  </div>
  <div class="editor-row" id="edSongMetaRow">
    ${field(
      'edSongAuthor',
      'author',
      type === 'song' ? 'Autor / Ministerio...' : 'Orador / Referencia / Sección de Reunión...',
      'Autor, intérprete, orador o referencia',
    )}
    ${type === 'song' ? musicFields() : nothing} ${songLooks(type)}
  </div>
`
