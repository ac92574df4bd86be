/*
 * Draws one row of the song library: its title with the searched words marked, a line of details,
 * and buttons to move it or add it to the meeting's playlist. Details without a value are dropped
 * before the separators are placed, so no separator stands alone. The query changes the row: with
 * one, a hint of where the words were found appears, and everything that reorders the list goes
 * away.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addToMeeting, signOf } from '#library/songs/meeting-playlist'
import { findSlide, foundLine } from '#library/songs/search-songs'
import { libraryOf, setLibrary } from '#library/songs/song-library'
import { isTextOnAir } from '#live/running-order/on-air'
import { movedBy } from '#model/basics/lists'
import { shortened } from '#model/basics/shortened'
import type { Song, SongType } from '#model/songs/worship-records'
import { state } from '#state/state'
import { signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { marked } from '#ui/lists/marked'

/**
 * Missing values get a placeholder, and so does a bpm of 0.
 */
const tooltip = ({ author, key, bpm, slides }: Song) =>
  `Autor: ${author || 'N/A'} | Tono: ${key || '-'} | BPM: ${bpm || '-'} | Slides: ${slides.length}\n` +
  '(1 Clic: Ver en Previo y Editar · Doble Clic: Proyectar en VIVO)'

/**
 * A style that no longer exists reads like none chosen: the song follows the active one.
 */
const styleOf = ({ defaultThemeId }: Song) => {
  const theme = state.worshipThemes.find(({ id }) => id === defaultThemeId)
  return theme ? `🔤 ${shortened(theme.name, 12)}` : '⬜ Seguir estilo'
}

/** Each with what it is. */
const details = (song: Song): (readonly [text: unknown, title: string])[] =>
  [
    [`👤 ${song.author || '—'}`, 'Autor / Intérprete'] as const,
    [song.key && `🎼 ${song.key}`, 'Tonalidad musical'] as const,
    [song.bpm && `⏱ ${song.bpm}`, 'Pulsos por minuto'] as const,
    [song.midi && `🎹 ${song.midi.code}/${song.midi.velocity}`, 'Código MIDI Holyrics'] as const,
    [song.bgPresetId && '🌌 Fondo fijo', 'Tiene Fondo guardado'] as const,
    [styleOf(song), 'Estilo de Texto guardado'] as const,
  ].filter(([text]) => text)

/** Where in the words it was found. */
function hint({ slides }: Song, query: string) {
  const at = findSlide(slides, query)
  // An index that fits no slide gives undefined, and then no hint is drawn. Otherwise index 2 is
  // shown as "Slide #3".
  const slide = slides[at]
  return slide ? html`🔎 Slide #${at + 1}: ${marked(foundLine(slide, query), query)}` : nothing
}

/**
 * The library is read at the click, not when the row is drawn, so the move starts from the current
 * order. Negative places go up.
 */
const step = (type: SongType, id: string, places: number, title: string, face: string) => html`
  <button
    class="btn square small"
    title=${title}
    @click=${() => setLibrary(type, movedBy(libraryOf(type), id, places))}
  >
    ${face}
  </button>
`

/**
 * A search shows only part of the library, so neighbours on screen need not be neighbours in the
 * list. With A, B, C stored and only A and C found, moving C up by one would merely pass the
 * hidden B. That is why dragging and the arrows are off while there is a query.
 */
export const songRow = (song: Song, type: SongType, query: string) => html`
  <li
    class=${classMap({
      row: true,
      'song-row': true,
      'on-air': isTextOnAir(song.id),
      prepared: state.previewWorshipItem?.refId === song.id,
      selected: state.editingWorshipItem?.id === song.id,
    })}
    data-id=${song.id}
    draggable=${query ? 'false' : 'true'}
    tabindex="-1"
    title=${tooltip(song)}
  >
    <div class="row-name">${signed(signOf[type], marked(song.title, query))}</div>
    ${query ? html`<div class="song-hint">${hint(song, query)}</div>` : nothing}
    <div class="song-details">
      ${details(song).map(([text, title], index) => html`${index ? ' · ' : ''}<span title=${title}>${text}</span>`)}
    </div>
    <div class="row-tools">
      ${
        query
          ? nothing
          : html`
              ${step(type, song.id, -1, 'Subir en la lista (o arrastrá)', '↑')}
              ${step(type, song.id, 1, 'Bajar en la lista (o arrastrá)', '↓')}
            `
      }
      <button
        class="btn small"
        title="Sumar a la Playlist de Reunión"
        @click=${pressOnce(() => addToMeeting(type, song))}
      >
        +Lista
      </button>
    </div>
  </li>
`
