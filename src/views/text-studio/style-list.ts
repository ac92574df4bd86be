/*
 * Draws the list of text styles beside the studio: a head with the folder filter, a grid of cards
 * and a foot for sharing and fonts. Choosing a card, making a style or copying one comes down to
 * `choose`, which sets the selected id through `show` and so raises `editor`. The three parts are
 * each drawn again on the topics they are mounted with. The selection and the filter live in the
 * studio state, not here, so the editor and this list agree on the chosen style.
 */
import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { loadLocalSystemFonts } from '#library/fonts'
import { createStyle, duplicateStyle, editStyle } from '#live/worship/edit-styles'
import type { WorshipTheme } from '#model/songs/text-theme'
import { renderThemeVisualThumbnail } from '#program/slide-text/theme-thumbnail'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { ensureWorshipStyleFolder } from '#state/style-folders'
import { textFileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'
import { menu, menuItem } from '#ui/controls/menu'
import { pressOnce } from '#ui/controls/press-once'
import { select } from '#ui/controls/select'
import { askForName } from '#ui/dialogs/prompt'
import { drawnCanvas } from '#ui/frame/drawn-canvas'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { exportStyles, importStyles } from './share-styles'
import { ALL, chosenStyle, folderOf, isStyleActive, isStyleOnAir, show, shownFolder } from './studio'

const choose = (selectedTextThemeId: string) => show({ selectedTextThemeId })

/**
 * The copy becomes the chosen style, so further edits go to it and leave the source as it was.
 * Without any style nothing happens.
 */
function duplicateChosen(): void {
  const style = chosenStyle()
  if (style) choose(duplicateStyle(style))
}

/**
 * A cancelled or empty name changes nothing. Otherwise the new folder becomes the filter and the
 * chosen style is moved into it, so the list does not turn up empty.
 */
async function askForFolder(): Promise<void> {
  const name = await askForName('Nombre de la nueva carpeta de Estilos de Texto:', 'Adoración')
  if (!name) return
  show({ activeTtFolderFilter: ensureWorshipStyleFolder(name) })
  const style = chosenStyle()
  // `ALL` stands for the unfiltered list, so a style is not filed under that name.
  if (style && name !== ALL) editStyle(style.id, { folder: name })
}

function folderFilter() {
  // Counts by `folderOf`, so a style without a folder is counted under `General`, just as the list
  // filters it.
  const countIn = (name: string) => state.worshipThemes.filter((style) => folderOf(style) === name).length
  return select({
    id: 'ttFolderFilterSelect',
    title: 'Filtrar estilos por carpeta',
    options: [
      [ALL, `📁 Todas (${state.worshipThemes.length})`],
      ...state.worshipThemeFolders.map((name) => [name, `📁 ${name} (${countIn(name)})`] as const),
    ],
    chosen: shownFolder(),
    // An unknown folder in the studio state is harmless to this field, since `chosen` comes from
    // `shownFolder`, which falls back to `ALL`.
    choose: (activeTtFolderFilter) => show({ activeTtFolderFilter }),
  })
}

const head = () => html`
  ${sectionHead(
    '🔤 Estilos de Texto',
    html`
      <button
        class="btn small square"
        id="ttDupThemeBtn"
        title="Duplicar Estilo"
        aria-label="Duplicar Estilo"
        @click=${pressOnce(duplicateChosen)}
      >
        ⧉
      </button>
      <button class="btn small" id="ttNewThemeBtn" @click=${pressOnce(() => choose(createStyle()))}>＋ Nuevo</button>
    `,
  )}
  <div class="toolbar">
    ${folderFilter()}
    <button
      class="btn small"
      id="ttNewStyleFolderBtn"
      title="Crear nueva carpeta de Estilos de Texto"
      @click=${askForFolder}
    >
      + 📁
    </button>
  </div>
`

/**
 * A constant, as nothing in it depends on state. The optional call makes the press do nothing
 * while the action is not set.
 */
const onlineStyles = html`
  <button
    class="btn small"
    id="ttBrowseOnlineStylesBtn"
    title="🌐 Galería Online"
    @click=${() => actions.openOnlinePacksStoreWithFilter?.('styles')}
  >
    ${label('🌐 Galería{ Online}')}
  </button>
`

const foot = () => {
  // The number of fonts found replaces the button's text, so 0 shows the invitation to load them
  // and 12 shows `✅ 12 Fuentes`.
  const found = state.localSystemFonts.length
  return html`
    ${onlineStyles}
    ${textFileButton({
      id: 'ttImportThemesJsonInput',
      text: '📂 Importar',
      title: 'Importar Estilos de Texto (.json / .zolvastyles.json)',
      look: 'btn small',
      accept: '.json',
      read: importStyles,
    })}
    ${menu(
      { id: 'ttListMenu', title: 'Exportar y tipografías' },
      html`
        ${menuItem({
          id: 'ttExportThemesJsonBtn',
          text: '⬇ Exportar',
          title: 'Exportar todos tus Estilos de Texto (.zolvastyles.json)',
          act: exportStyles,
        })}
        ${menuItem({
          id: 'loadSystemFontsBtn',
          text: found > 0 ? `✅ ${found} Fuentes` : '🔤 PC',
          title: 'Cargar tipografías instaladas en tu PC',
          act: loadLocalSystemFonts,
        })}
      `,
    )}
  `
}

/**
 * On air is asked before active, because a style on air is always active too and would otherwise
 * show only the tick. The size falls back to 56, the usual value of the size slider.
 */
const card = (style: WorshipTheme) => html`
  <article
    class=${classMap({ row: true, selected: style === chosenStyle(), 'on-air': isStyleOnAir(style) })}
    data-id=${style.id}
    draggable="false"
    tabindex="-1"
    aria-label=${style.name}
  >
    ${drawnCanvas([style], [72, 40], (canvas) => renderThemeVisualThumbnail(canvas, style))}
    <div class="two-lines">
      <b title=${style.name}>${style.name}</b>
      <small>${style.font} · ${style.mainSize ?? 56}px · 📁 ${folderOf(style)}</small>
    </div>
    ${isStyleOnAir(style) ? html`<span class="style-on-air" title="Al aire: cada cambio sale al instante">●</span>` : isStyleActive(style) ? html`<span title="Estilo activo">✓</span>` : nothing}
  </article>
`

/**
 * Fills the grid's handlers for gestures that have no effect in this list.
 */
const stays = () => undefined

/** The text styles by folder, and what makes, copies and shares them. */
export function mountStyleList(root: HTMLElement): void {
  // The three places must be in the page first, since the calls below look them up by id.
  render(
    html`
      <div id="ttListHead"></div>
      <div class="card-grid rows" id="ttThemesList"></div>
      <div class="toolbar" id="ttListFoot"></div>
    `,
    root,
  )
  keepDrawn(element('ttListHead'), ['worship', 'editor'], head)
  cardGrid(element('ttThemesList'), ['worship', 'editor', 'view'], {
    items() {
      const folder = shownFolder()
      // The filter compares with the folder from `shownFolder`, so a folder that no longer exists
      // lists all styles instead of none.
      return state.worshipThemes.filter((style) => folder === ALL || folderOf(style) === folder)
    },
    card,
    empty: () => emptyState('No hay estilos en esta carpeta.'),
    click: choose,
    doubleClick: stays,
    openMenu: stays,
    move: stays,
    // Uses the style really being edited, which is the first one when the selected id is gone.
    current: () => chosenStyle()?.id,
  })
  keepDrawn(element('ttListFoot'), 'editor', foot)
}
