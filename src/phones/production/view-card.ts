/*
 * Draws the card for the view: the mode, the text size, a pill for each column and, in edit mode,
 * a form for new columns. Changes leave it by two ways. Size and visibility go through setPrefs
 * and concern this device alone, while adding or deleting a column goes through `change` to the
 * rundown that all devices share.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { ProductionColumn } from '#model/production/production-records'
import {
  addCustomColumn,
  deleteCustomColumn,
  newColumnId,
  quickAddPresetColumn,
} from '#model/production/rundown-operations'
import { pressOnce } from '#ui/controls/press-once'
import { columnArrow } from './column-arrow'
import type { Shown } from './shown'
import { adjustLocalFontSize, getOrderedAllColumns, toggleColumnVisibility } from './view-prefs'

/**
 * Each pair holds the button's text and the name that the new column gets.
 */
const usualColumns = [
  ['+ Sonido', 'Sonido'],
  ['+ Video', 'Video/Pantalla'],
  ['+ Luces', 'Iluminación'],
] as const

function addColumn({ change }: Shown) {
  const add = (event: Event) => {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    const field = (event.target as HTMLFormElement).elements.namedItem('name') as HTMLInputElement
    // The id is made outside the step, which can be done several times and has to give the same
    // column each time.
    const [id, name] = [newColumnId(), field.value]
    if (!name.trim()) return
    // A refused name stays in the field for another try. The answer is also true when the step
    // changed nothing in a rundown that has been read.
    if (change((before) => addCustomColumn(before, id, name))) field.value = ''
  }
  const addUsual = (name: string) => {
    const id = newColumnId()
    change((before) => quickAddPresetColumn(before, id, name))
  }
  return html`
    <form class="line" @submit=${add}>
      ${usualColumns.map(
        ([button, name]) => html`
          <button type="button" class="small" @click=${() => addUsual(name)}>${button}</button>
        `,
      )}
      <input class="field" name="name" placeholder="Nueva columna..." aria-label="Nueva columna" autocomplete="off" />
      <button class="small">+</button>
    </form>
  `
}

/** How this device shows the rundown, and which columns there are. */
export function viewCard(shown: Shown) {
  const { record, prefs, isEditing, change, setPrefs, setEditMode } = shown
  // Hidden columns are included, as their pill is the only place here to show them again.
  // Positions and arrows count them, too.
  const columns = getOrderedAllColumns(record.customColumns, prefs)

  const mode = (name: string, edits: boolean) => html`
    <button class=${classMap({ chosen: edits === isEditing })} aria-pressed=${edits === isEditing} @click=${() => setEditMode(edits)}>
      ${name}
    </button>
  `
  const pill = ({ id, name }: ProductionColumn, index: number) => {
    const isHidden = prefs.hiddenCols.includes(id)
    return html`
      <span class=${classMap({ pill: true, hidden: isHidden })} data-id=${id}>
        ${index > 0 ? columnArrow(shown, id, -1) : nothing}
        <button @click=${pressOnce(() => setPrefs(toggleColumnVisibility(prefs, id)))}>${isHidden ? '○' : '✓'} ${name}</button>
        ${index < columns.length - 1 ? columnArrow(shown, id, 1) : nothing}
        ${
          isEditing
            ? html`
              <button title="Eliminar columna" aria-label="Eliminar columna" @click=${() => change((before) => deleteCustomColumn(before, id))}>✕</button>
            `
            : nothing
        }
      </span>
    `
  }
  return html`
    <section class="card">
      <div class="modes">${mode('Modo Edición', true)}${mode('👁 Solo Lectura', false)}</div>
      <p class="line">
        Tu Texto:
        <button class="small" @click=${() => setPrefs(adjustLocalFontSize(prefs, -1))}>A-</button>
        <span class="figures">${prefs.fontSizePx}px</span>
        <button class="small" @click=${() => setPrefs(adjustLocalFontSize(prefs, 1))}>A+</button>
      </p>
      <div class="line">Columnas: ${columns.map(pill)}</div>
      ${isEditing ? addColumn(shown) : nothing}
    </section>
  `
}
