import { html, nothing, type TemplateResult } from 'lit-html'
import { clamp } from '#model/basics/arithmetic'
import { label, titleOf } from './label'

interface NumberField {
  id?: string
  text: string
  title?: string
  value: number
  step?: number
  least?: number
  most?: number
  disabled?: boolean
  hidden?: boolean
  /** What an emptied field means. Without it the number before comes back: as 0 it would take a projector's picture away. */
  emptied?: number
  /** What counts of a typed number. */
  read?: (typed: number) => number
  set: (value: number) => void
  /** Set with every step, not only when the field is left. */
  atOnce?: boolean
}

/** A number and its name, which may lose a part like any label. */
export function numberField(field: NumberField): TemplateResult {
  const { id, text, title = titleOf(text) ?? text, value, step, least = -Infinity, most = Infinity } = field
  const { emptied = value, read = (typed) => clamp(typed, least, most), set, atOnce } = field
  const commit = ({ target }: Event) => {
    const input = target as HTMLInputElement
    const wanted = Number.isFinite(input.valueAsNumber) ? read(input.valueAsNumber) : emptied
    // Where it was the same before, nothing draws the field anew.
    input.value = String(wanted)
    if (wanted !== value) set(wanted)
  }
  const follow = ({ target }: Event) => {
    const input = target as HTMLInputElement
    if (!atOnce) return
    if (Number.isFinite(input.valueAsNumber)) {
      set(read(input.valueAsNumber))
    } else if (field.emptied !== undefined && !input.validity.badInput) {
      set(emptied)
      // What is typed next takes its place.
      input.value = String(emptied)
      input.select()
    }
  }
  return html`
    <label class="number-field" ?hidden=${field.hidden}>
      <span title=${title}>${label(text)}</span>
      <input
        class="field small"
        id=${id ?? nothing}
        type="number"
        min=${field.least ?? nothing}
        max=${field.most ?? nothing}
        step=${step ?? 'any'}
        ?disabled=${field.disabled}
        .value=${String(value)}
        @input=${follow}
        @change=${commit}
      />
    </label>
  `
}
