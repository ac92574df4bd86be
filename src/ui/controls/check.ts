import { html, nothing, type TemplateResult } from 'lit-html'
import { live } from 'lit-html/directives/live.js'
import { label } from './label'

interface Check {
  id?: string
  text: unknown
  title?: string
  isOn: boolean
  disabled?: boolean
  set: (isOn: boolean) => void
}

/** A box to tick, with its words beside it. */
export const check = ({ id, text, title, isOn, disabled, set }: Check): TemplateResult => html`
  <label class="check" title=${title ?? nothing}>
    <input
      type="checkbox"
      id=${id ?? nothing}
      ?disabled=${disabled}
      .checked=${live(isOn)}
      @change=${({ target }: Event) => set((target as HTMLInputElement).checked)}
    />
    ${typeof text === 'string' ? label(text) : text}
  </label>
`
