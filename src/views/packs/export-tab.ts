/*
 * Builds the export tab, where the operator ticks scenes and text styles and downloads them as one
 * pack file. `exportTab` is a fixed template made once when the module loads, with an empty
 * container for the lists. `populateExportZolvapackCheckboxes` fills that container, so the tab
 * has to be in the document first, and it should run again whenever the libraries may have
 * changed. The ticks live in the module's own set, and the text fields are read from the page at
 * the moment of export.
 */
import { html, render } from 'lit-html'
import { stylePackFile } from '#library/packs/export-pack'
import { backgrounds, overlays } from '#library/scenes/library'
import { reasonOf } from '#model/basics/reason-of'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { label } from '#ui/controls/label'
import { showAlert } from '#ui/dialogs/messages'
import { download } from '#ui/frame/download'
import { element } from '#ui/frame/element'

/** What is ticked, by its id. */
let chosen = new Set<string>()
/**
 * Unlike the ticks above, this is not reset when the lists are filled again, so the operator's
 * choice lasts until the page is reloaded.
 */
let withStream = true

/**
 * The little that a list needs, so that backgrounds, overlays and text styles can share one
 * template.
 */
interface Entry {
  id: string
  name: string
}

/** The scene that clears the picture stands in every catalogue. */
const ownBackgrounds = () => backgrounds().filter(({ isPinnedEmpty }) => !isPinnedEmpty)

/**
 * The handlers reach the set through the module variable, so they act on the present one even
 * after `populateExportZolvapackCheckboxes` has replaced it.
 */
const list = (id: string, title: string, entries: readonly Entry[]) => html`
  <section>
    <h3>${label(title)}</h3>
    <div id=${id}>
      ${entries.map((entry) =>
        check({
          text: html`<span>${entry.name}</span>`,
          title: entry.name,
          isOn: chosen.has(entry.id),
          set: (isOn) => void (isOn ? chosen.add(entry.id) : chosen.delete(entry.id)),
        }),
      )}
    </div>
  </section>
`

const lists = () => html`
  ${list('expPackPresetsList', '🌌 Fondos a incluir:', ownBackgrounds())}
  ${list('expPackOverlaysList', '💬 Overlays a incluir:', overlays())}
  ${list('expPackThemesList', '🔤 Estilos de Texto:', state.worshipThemes)}
`

/** Offers what the libraries hold now: all backgrounds and styles, and no overlay until one is ticked. */
export function populateExportZolvapackCheckboxes(): void {
  // The set has to be replaced before the lists are drawn, because drawing reads from it which
  // boxes are ticked.
  chosen = new Set([...ownBackgrounds(), ...state.worshipThemes].map(({ id }) => id))
  render(lists(), element('expPackLists'))
}

const typed = (id: string) => (element(id) as HTMLInputElement).value

/**
 * An error while the file is made or offered ends in an alert, and the tab stays as it is for
 * another try.
 */
function exportPack(): void {
  try {
    const file = stylePackFile({
      title: typed('expPackTitleInp'),
      category: typed('expPackCategoryInp'),
      description: typed('expPackDescInp'),
      ids: chosen,
      withStream,
    })
    download(file)
  } catch (error) {
    showAlert(reasonOf(error))
  }
}

const field = (id: string, name: string, value: string) => html`
  <label>${name} <input class="field" id=${id} value=${value} autocomplete="off" /></label>
`

/**
 * The values here are starting texts. The template is not built again, so what the operator types
 * is found in the inputs and nowhere else.
 */
export const exportTab = html`
  <div class="export-fields">
    ${field('expPackTitleInp', 'Título del Paquete:', 'Pack Adoración & Stream Vol. 1')}
    ${field('expPackCategoryInp', 'Categoría:', 'Adoración & Stream')}
    ${field('expPackDescInp', 'Descripción corta:', 'Fondos animados, overlays y estilo de zócalo listos para usar.')}
  </div>
  <div class="export-lists" id="expPackLists"></div>
  <footer class="dialog-buttons">
    ${check({
      id: 'expPackIncStreamCfgChk',
      text: '📡 Incluir también mi configuración actual de Salida Stream (Zócalo, Colores & Márgenes)',
      isOn: withStream,
      set: (isOn) => {
        withStream = isOn
      },
    })}
    <button class="btn btn-primary" id="downloadExportedZolvapackBtn" @click=${exportPack}>
      ${label('⬇ Generar `.zolvapack.json` para `/packs/`')}
    </button>
  </footer>
`
