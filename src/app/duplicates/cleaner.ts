/*
 * Draws the dialog that lists records of one name, and deletes or renames them. A tab, a deletion
 * and a rename all end in renderDupCategory, which notes the category, reads its records again,
 * groups them and shows the whole dialog under the same id. The category is all that is remembered
 * between two drawings; the groups are worked out afresh each time.
 */
import { html } from 'lit-html'
import { tabs } from '#ui/controls/choice'
import { askToDelete } from '#ui/dialogs/messages'
import { hideModal, showModal } from '#ui/dialogs/modal'
import { askForName } from '#ui/dialogs/prompt'
import { refuseStrays } from '#ui/lists/refuse-strays'
import { type CategoryKey, categories, detailOf, getCategoryDataset } from './categories'
import './duplicates.css'
import { findTwins, lostWith, type Twin } from './twins'

const ID = 'zolvaDuplicatesCleanerModal'

let shown: CategoryKey = 'songs'

const close = () => hideModal(ID)

/** Asks only where something is in none of those that stay. */
async function remove(removed: readonly Twin[], staying: readonly Twin[]): Promise<void> {
  // Kept before anything is awaited: another category may be shown by the time the answer comes,
  // and the ids belong to this one.
  const category = shown
  const lost = lostWith(removed, staying)
  const names = lost.map((twin) => `"${twin.name}" (${detailOf(twin)})`).join('\n')
  if (
    lost.length > 0 &&
    !(await askToDelete(`El contenido no es igual al que queda:\n\n${names}\n\n¿Eliminar igual?`))
  ) {
    return
  }
  categories[category].remove(new Set(removed.map(({ id }) => id)))
  renderDupCategory(category)
}

async function rename({ id, name }: Twin): Promise<void> {
  const category = shown
  const next = await askForName('Nuevo nombre:', name)
  // An empty name ends here too and leaves the record as it was.
  if (!next) return
  categories[category].rename(id, next)
  // A new name may take the record out of its group or into another, so the groups are made again.
  renderDupCategory(category)
}

/**
 * Called by map, whose third argument is the whole group. From it a row knows which twins stay
 * when its own is deleted.
 */
const row = (twin: Twin, index: number, group: readonly Twin[]) => html`
  <li data-id=${twin.id}>
    <span>#${index + 1} · ${twin.name} <small>(${detailOf(twin)})</small></span>
    <button class="btn small" title="Renombrar" @click=${() => rename(twin)}>✏️ Renombrar</button>
    <button
      class="btn small"
      title="Eliminar"
      @click=${() =>
        remove(
          [twin],
          group.filter((other) => other !== twin),
        )}
    >
      🗑 Eliminar
    </button>
  </li>
`

function groupOfTwins(group: readonly Twin[]) {
  // findTwins leaves out groups of one, so there is a first twin and at least one other; the cast
  // tells the compiler so.
  const [first, ...others] = group as [Twin, ...Twin[]]
  // The word before the id keeps the section apart from the row of its first twin, which carries
  // the bare id.
  return html`
    <section class="twins" data-id=${`group ${first.id}`}>
      <header>
        <strong>⚠️ "${first.name}" (${group.length} copias)</strong>
        <button class="btn small" title="Conservar" @click=${() => remove(others, [first])}>
          ✨ Conservar 1º y Borrar ${others.length} repetido(s)
        </button>
      </header>
      <ul>
        ${group.map(row)}
      </ul>
    </section>
  `
}

function results() {
  const entries = getCategoryDataset(shown)
  const groups = findTwins(entries)
  if (groups.length > 0) return groups.map(groupOfTwins)
  return html`<p class="empty">✨ ¡Sin duplicados en esta categoría! (${entries.length} elementos revisados)</p>`
}

function renderDupCategory(category: CategoryKey): void {
  // Set before the template is built, since the tabs and results() read it.
  shown = category
  showModal(
    ID,
    html`
      <header class="dialog-head">
        <h1 class="dialog-title">🧹 Buscador y Limpiador de Duplicados</h1>
        <button class="btn quiet square" id="closeDupCleanerModalBtn" aria-label="Cerrar" @click=${close}>✕</button>
      </header>
      <p class="dialog-text">
        Detectá elementos repetidos por categoría para renombrarlos o conservar uno y limpiar el resto.
      </p>
      <div id="dupCatTabsBar">
        ${tabs({
          name: 'Categoría',
          attribute: 'data-category',
          alternatives: Object.entries(categories).map(([key, { label }]) => [key as CategoryKey, label] as const),
          chosen: shown,
          choose: renderDupCategory,
        })}
      </div>
      <div id="dupCleanerResultsBox">${results()}</div>
    `,
    close,
  )
}

export function openDuplicatesCleanerModal(): void {
  // Has to be asked before the drawing, after which the element is there in any case. Opening the
  // dialog while it is in the page thus does not set refuseStrays on its box a second time.
  const isNew = !document.getElementById(ID)
  renderDupCategory('songs')
  if (isNew) refuseStrays(document.getElementById('dupCleanerResultsBox') as HTMLElement)
}
