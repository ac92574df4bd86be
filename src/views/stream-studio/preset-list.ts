/*
 * Lists the stream presets as cards and lets the user choose, copy, share and delete them, and set
 * which one songs, verses and free texts get by default. A click on a card makes it the edited
 * preset, and the copy and delete buttons above then work on that one. The head is rendered once,
 * while the grid and the defaults are drawn again from the state. The table `categories` feeds
 * both the badges on the cards and the selects below them.
 */
import { html, render } from 'lit-html'
import { copyStreamPreset, deleteStreamPreset, getActiveEditedStreamTheme } from '#live/stream/stream-presets'
import { rememberStreamSettings } from '#live/stream/stream-settings'
import { setStreamDefault, type WorshipCategory } from '#live/worship/target-look'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { drawStreamPresetMiniThumbnail } from '#program/stream-preview'
import { state } from '#state/state'
import { textFileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { recordSelect } from '#ui/controls/record-select'
import { askToDelete, showAlert } from '#ui/dialogs/messages'
import { drawnCanvas } from '#ui/frame/drawn-canvas'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { pictureCard } from '#ui/lists/picture-card'
import { exportPresets, importPresets } from './share-presets'

async function askToDeleteEdited(): Promise<void> {
  // Taken before the question is asked, so what gets deleted is the preset named in it, even if
  // another one is chosen meanwhile.
  const { id, name } = getActiveEditedStreamTheme()
  // With a single preset left the user gets a message and no question.
  if (state.streamTextThemes.length <= 1) showAlert('Debe quedar al menos 1 Preset de Stream.')
  else if (await askToDelete(`¿Eliminar el preset de Stream "${name}"?`)) deleteStreamPreset(id)
}

/**
 * The title is also the accessible name, since the sign alone says nothing to a screen reader.
 */
const button = (id: string, sign: string, title: string, act: () => void) => html`
  <button class="btn small square" id=${id} title=${title} aria-label=${title} @click=${pressOnce(act)}>${sign}</button>
`

/**
 * Nothing in here may depend on the state at drawing time, because the head isn't drawn again.
 * That is why the name for a copy is put together inside the handler.
 */
const head = () =>
  sectionHead(
    '🎨 Presets Stream',
    html`
      ${button('stThemeDupBtn', '⧉', 'Duplicar preset seleccionado', () => copyStreamPreset(`${getActiveEditedStreamTheme().name} (Copia)`))}
      ${button('stThemeNewBtn', '＋', 'Crear nuevo Preset de Stream', () => copyStreamPreset('✨ Nuevo Estilo Stream'))}
      ${menu(
        { id: 'stPresetsMenu', title: 'Exportar, importar y eliminar' },
        html`
          ${menuItem({
            id: 'stExportPresetsJsonBtn',
            text: '⬇ Exportar',
            title: 'Exportar todos tus Presets de Salida Stream (.zolvastream.json)',
            act: exportPresets,
          })}
          ${textFileButton({
            id: 'stImportPresetsJsonInput',
            text: '📂 Importar',
            title: 'Importar Presets de Salida Stream (.json / .zolvastream.json)',
            look: 'row-button',
            accept: '.json',
            read: importPresets,
          })}
          ${menuItem({
            id: 'stThemeDelBtn',
            text: '🗑 Eliminar',
            title: 'Eliminar preset seleccionado',
            act: askToDeleteEdited,
            isDestructive: true,
          })}
        `,
      )}
    `,
  )

/**
 * The order within an entry is category, settings field, id of the select, its label, and the
 * badge for the cards. `as const` keeps the field names as literals, so `config[field]` is typed,
 * and `satisfies` lets the compiler reject a field that the stream settings don't have.
 */
const categories = [
  ['song', 'defaultSongStreamThemeId', 'stDefSongThemeSelect', '🎵 Canciones', '🎵 Canción'],
  ['verse', 'defaultVerseStreamThemeId', 'stDefVerseThemeSelect', '📖 Citas Bíblicas', '📖 Cita'],
  ['text', 'defaultTextStreamThemeId', 'stDefTextThemeSelect', '📝 Textos Libres', '📝 Texto'],
] as const satisfies (readonly [WorshipCategory, keyof typeof state.streamOutputConfig, ...string[]])[]

function card(preset: StreamTextTheme) {
  const config = state.streamOutputConfig
  // The thumbnail is painted from the whole state, so what it should be drawn anew for is listed
  // by hand: the preset, whether verses use it, and the text margins.
  const isForVerses = preset.id === config.defaultVerseStreamThemeId
  // A preset can be the default of several kinds and gets a badge for each. One that serves songs
  // and free texts shows "🎵 Canción" and "📝 Texto"; one that serves none has no badge.
  return pictureCard({
    id: preset.id,
    name: preset.name,
    picture: drawnCanvas([preset, isForVerses, config.safeTextMarginX, config.safeTextMarginY], [256, 144], (canvas) =>
      drawStreamPresetMiniThumbnail(canvas, preset, state),
    ),
    hints: categories.filter(([, field]) => config[field] === preset.id).map(([, , , , badge]) => badge),
    marks: { selected: preset.id === getActiveEditedStreamTheme().id },
    isFixed: true,
  })
}

/**
 * One select for each kind of text, with the same presets to choose from. Two kinds may share a
 * preset.
 */
const defaults = () => html`
  <h3>⭐ USAR POR DEFECTO EN STREAM PARA:</h3>
  ${categories.map(
    ([category, field, id, text]) => html`
      <label class="named-choice">
        <span>${label(text)}</span>
        ${recordSelect({
          id,
          title: text,
          records: state.streamTextThemes,
          option: ({ name }) => name,
          chosen: state.streamOutputConfig[field],
          choose: (presetId) => setStreamDefault(category, presetId),
        })}
      </label>
    `,
  )}
`

/**
 * For the gestures of the grid that do nothing here: double click, menu and move.
 */
const stays = () => undefined

/** The looks that texts can have on the stream, and which of them is the usual one. */
export function mountPresetList(root: HTMLElement): void {
  // The three containers must exist before anything is drawn into them by id.
  render(
    html`
      <div id="stPresetsHead"></div>
      <div class="card-grid" id="stPresetsMosaicGrid"></div>
      <div class="sheet" id="stPresetDefaults"></div>
    `,
    root,
  )
  render(head(), element('stPresetsHead'))
  cardGrid(element('stPresetsMosaicGrid'), ['stream', 'view'], {
    items: () => state.streamTextThemes,
    card,
    empty: () => emptyState('No hay presets de Stream.'),
    // The click hands over the card's id, which becomes the edited preset.
    click: (activeEditStreamThemeId) => rememberStreamSettings({ activeEditStreamThemeId }),
    doubleClick: stays,
    openMenu: stays,
    move: stays,
    // Asks the same function as the `selected` mark in `card`, so the grid's current card and the
    // marked one agree.
    current: () => getActiveEditedStreamTheme().id,
  })
  keepDrawn(element('stPresetDefaults'), 'stream', defaults)
}
