/*
 * Draws the fold in which a song gets a text style, a stream style and a background of its own.
 * Each choice is the id of a record in `state` and is written to the song at once through the
 * form; an empty one follows what is active. The stream style is also sent on with
 * `broadcastState`, after the write so that the new choice is in place. The sample is guarded by
 * its theme object, so drawing the editor again does not paint the canvas while that object stays
 * the same.
 */
import { html } from 'lit-html'
import { guard } from 'lit-html/directives/guard.js'
import { ref } from 'lit-html/directives/ref.js'
import { broadcastState } from '#live/windows/live-sync'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { SongType } from '#model/songs/worship-records'
import { renderThemeVisualThumbnail } from '#program/slide-text/theme-thumbnail'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { recordSelect } from '#ui/controls/record-select'
import { applySongEditorChangesRealtime, form } from './form'

/**
 * Looked up by `SongType`, so a further type needs a caption here.
 */
const captions = {
  song: 'Estilo de Texto guardado en esta canción (vacío = usa activo):',
  text: 'Estilo de Texto guardado en este texto (vacío = usa activo):',
} as const

/** How text looks in the style that was chosen. */
const styleSample = (theme?: WorshipTheme) =>
  guard(
    [theme],
    () => html`
      <canvas
        id="edSongThemeThumb"
        width="68"
        height="38"
        ${ref((canvas) => canvas && renderThemeVisualThumbnail(canvas as HTMLCanvasElement, theme))}
      ></canvas>
    `,
  )

/**
 * The label encloses its field, which ties the two together without an id.
 */
const captioned = (caption: string, field: unknown) => html`
  <label class="captioned"><span>${caption}</span>${field}</label>
`

/** How many of the three are the song's own. */
function summary(): string {
  // Names the ones that are set, in this order. An unset look is an empty text and falls out in
  // the filter: with a style and a background but no stream style, the summary reads "propio:
  // estilo, fondo".
  const own = [
    form.defaultThemeId && 'estilo',
    form.defaultStreamThemeId && 'stream',
    form.bgPresetId && 'fondo',
  ].filter(Boolean)
  return own.length > 0 ? `propio: ${own.join(', ')}` : 'según activo'
}

/** The styles and the background that the song brings along. */
export const songLooks = (type: SongType) =>
  fold(
    { key: 'zolvavj_collapse_song_looks_v1', title: 'Estilos{ y fondo}:', summary: summary() },
    html`
      <div class="editor-row">
        ${styleSample(state.worshipThemes.find(({ id }) => id === form.defaultThemeId))}
        ${captioned(
          captions[type],
          recordSelect({
            id: 'edSongThemeSelect',
            title: 'Estilo de Texto',
            none: '— Seguir Estilo Activo —',
            records: state.worshipThemes,
            option: ({ name }) => name,
            chosen: form.defaultThemeId,
            choose: (defaultThemeId) => applySongEditorChangesRealtime({ defaultThemeId }),
          }),
        )}
      </div>
      ${captioned(
        '📡 Estilo Stream:',
        recordSelect({
          id: 'edSongStreamThemeSelect',
          title: 'Estilo Stream',
          none: '— Automático (Categoría) —',
          records: state.streamTextThemes,
          option: ({ name }) => name,
          chosen: form.defaultStreamThemeId,
          choose(defaultStreamThemeId) {
            applySongEditorChangesRealtime({ defaultStreamThemeId })
            broadcastState()
          },
        }),
      )}
      ${captioned(
        '🌌 Fondo guardado:',
        recordSelect({
          id: 'edSongBgPresetSelect',
          title: 'Fondo guardado',
          none: '— Seguir Fondo Actual —',
          records: state.presets,
          option: ({ isOverlay, name }) => (isOverlay ? undefined : `🌌 ${name}`),
          chosen: form.bgPresetId,
          choose: (bgPresetId) => applySongEditorChangesRealtime({ bgPresetId }),
        }),
      )}
    `,
  )
