/*
 * Draws the form that adds a block to the rundown, with a title, times and one text for each
 * column. On submit it reads the fields from the form, since the typed values are kept nowhere
 * else, and passes them on through change.
 */
import { html } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { addRundownItem, newCueId } from '#model/production/rundown-operations'
import { readCue, timeFields } from './cue-fields'
import type { Shown } from './shown'
import { getOrderedAllColumns } from './view-prefs'

const atStart = { hours: 0, minutes: 5, seconds: 0 }

export function addForm({ record, schedule, prefs, isEditing, change }: Shown) {
  const add = (event: Event) => {
    event.preventDefault()
    const form = event.target as HTMLFormElement
    const typed = readCue(form)
    // The required attribute lets a title of blanks through, so that is stopped here.
    if (!typed.title.trim()) return
    const cells = [...form.querySelectorAll<HTMLInputElement>('[data-column]')]
    const texts = Object.fromEntries(cells.map(({ dataset, value }) => [dataset.column, value]))
    const id = newCueId()
    // The texts are emptied only after the change was accepted. Length and fixed time stay as they
    // are for the next block.
    if (!change((before) => addRundownItem(before, id, typed, texts))) return
    for (const field of [form.elements.namedItem('title') as HTMLInputElement, ...cells]) field.value = ''
  }
  // Outside editing the form is hidden and not removed, which keeps half-typed text. Keying the
  // cells by column id lets each input move with its column.
  return html`
    <form class="card add" ?hidden=${!isEditing} @submit=${add}>
      <input
        class="field"
        name="title"
        required
        placeholder="Nuevo momento (ej: Predicación, Alabanza...)"
        aria-label="Nuevo momento"
        autocomplete="off"
      />
      <div class="line">${timeFields(atStart, () => schedule.cursorEndStr)}<button class="next">+ Agregar</button></div>
      <div class="cells">
        ${repeat(
          getOrderedAllColumns(record.customColumns, prefs),
          ({ id }) => id,
          ({ id, name }) => html`
            <input class="field" data-column=${id} placeholder="${name}..." aria-label=${name} autocomplete="off" />
          `,
        )}
      </div>
    </form>
  `
}
