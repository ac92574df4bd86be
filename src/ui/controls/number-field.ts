import { html, nothing, type TemplateResult } from 'lit-html'
import { label, titleOf } from './label'

export interface NumberField {
  text: string
  value: number
  step?: number
  least?: number
  most?: number
  disabled?: boolean
  set: (value: number) => void
  /** Set with every step, not only when the field is left. */
  atOnce?: boolean
}

/** A number and its name, which may lose a part like any label. */
export const numberField = ({ text, value, step, least, most, disabled, set, atOnce }: NumberField): TemplateResult => {
  const commit = ({ target }: Event) => {
    const field = target as HTMLInputElement
    const typed = field.valueAsNumber
    // What is not accepted gives way to the number before. An emptied field is none: as 0 it would take a projector's picture away.
    field.value = String(value)
    if (Number.isFinite(typed)) set(typed)
  }
  const follow = ({ target }: Event) => {
    const typed = (target as HTMLInputElement).valueAsNumber
    // An empty field is about to be filled.
    if (atOnce && Number.isFinite(typed)) set(typed)
  }
  return html`
    <label class="number-field">
      <span title=${titleOf(text) ?? text}>${label(text)}</span>
      <input
        class="field small"
        type="number"
        min=${least ?? nothing}
        max=${most ?? nothing}
        step=${step ?? 'any'}
        ?disabled=${disabled}
        .value=${String(value)}
        @input=${follow}
        @change=${commit}
      />
    </label>
  `
}
