import { html } from 'lit-html'
import { backgroundFolders } from '#library/scenes/folders'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { mountTabs } from '#ui/frame/tabs'
import { mountBackgroundMosaic, mountStyleMosaic } from '#ui/lists/look-mosaics'
import { mountMosaicTools } from '#ui/lists/mosaic-tools'

type Mode = 'editor' | 'styles_only' | 'bgs_only'

let worshipRightCtxMode: Mode = 'editor'

const widths = { least: 95, most: 240, usual: 135 }

export const rightPanel = html`
  <div id="worshipRightTabs"></div>
  <section class="scrolling" id="songEditorCard"></section>
  <section class="mosaic" id="worshipStylesOnlyCard">
    <div class="toolbar" id="textStylesMosaicTools"></div>
    <div class="card-grid" id="bibleTextThemesGrid"></div>
  </section>
  <section class="mosaic" id="worshipBgsOnlyCard">
    <div class="toolbar" id="worshipBgMosaicTools"></div>
    <div class="card-grid" id="bibleBgThemesGrid"></div>
  </section>
`

/** The editor shows only when there is something to edit. */
const shownMode = (): Mode =>
  worshipRightCtxMode === 'editor' && !state.editingWorshipItem ? 'styles_only' : worshipRightCtxMode

function choose(mode: Mode): void {
  worshipRightCtxMode = mode
  raise('view')
}

export const showBackgrounds = (): void => choose('bgs_only')

/** What was opened last decides, also when it was open before: a passage has nothing to edit. */
function followPreview(): void {
  let last: unknown
  on('worship', () => {
    const item = state.previewWorshipItem
    // Both are made anew whenever something is opened, and stay while it changes.
    const opened = item && (item.verseObjects ?? state.editingWorshipItem)
    if (opened === last) return
    last = opened
    if (opened) choose(item.itemType === 'verse' ? 'styles_only' : 'editor')
  })
}

/** Each entry into the view, and each tab of the library, begins with what it needs most. */
function followLibrary(): void {
  let last = ''
  on('view', () => {
    const opened = state.activeView === 'worship' ? state.worshipLibSubTab : ''
    if (opened === last) return
    last = opened
    if (opened) choose(opened === 'bible' ? 'styles_only' : 'editor')
  })
}

/** Below the take: the editor, or the mosaics from which a look is picked. */
export function mountRightPanel(): void {
  // Before the tabs: a new song's editor has to be there at once, for its name.
  followPreview()
  followLibrary()
  mountTabs(element('worshipRightTabs'), {
    name: 'Panel',
    attribute: 'data-worship-rctx',
    tabs: [
      {
        value: 'editor',
        label: '✏️ Editor',
        title: 'Editor en tiempo real para Canciones y Textos',
        panes: ['songEditorCard'],
      },
      {
        value: 'styles_only',
        label: '🔤 Estilos{ de Texto}',
        title: 'Catálogo exclusivo de Estilos de Texto organizados por carpetas',
        panes: ['worshipStylesOnlyCard'],
      },
      {
        value: 'bgs_only',
        label: '🌌 Fondos',
        title: 'Catálogo exclusivo de Fondos y Loops',
        panes: ['worshipBgsOnlyCard'],
      },
    ],
    topics: ['worship'],
    shown: shownMode,
    choose,
  })
  const styles = element('bibleTextThemesGrid')
  mountStyleMosaic(
    styles,
    mountMosaicTools(element('textStylesMosaicTools'), styles, {
      folderId: 'mosaicTextStyleFolderSel',
      searchId: 'mosaicTextStyleSearchInp',
      width: {
        ...widths,
        id: 'textStylesMosaicScaleSlider',
        title: 'Escalar tamaño de tarjetas de Estilos de Texto',
        key: 'zolvavj_txt_mosaic_px',
      },
      folderTitle: 'Filtrar Estilos de Texto por carpeta',
      allFolders: '📁 Todas',
      folders: () => state.worshipThemeFolders,
      topic: 'worship',
    }),
  )
  const backgrounds = element('bibleBgThemesGrid')
  mountBackgroundMosaic(
    backgrounds,
    mountMosaicTools(element('worshipBgMosaicTools'), backgrounds, {
      folderId: 'mosaicBgCategoryFilterSel',
      searchId: 'mosaicBgSearchInp',
      width: {
        ...widths,
        id: 'worshipBgMosaicScaleSlider',
        title: 'Escalar tamaño de tarjetas de Fondos',
        key: 'zolvavj_wbg_mosaic_px',
      },
      folderTitle: 'Filtrar fondos por carpeta/categoría',
      allFolders: '📁 Todos',
      folders: backgroundFolders,
      topic: 'folders',
    }),
  )
}
