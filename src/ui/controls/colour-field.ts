import { html, nothing, type TemplateResult } from 'lit-html'
import { textTo } from '#ui/controls/typed'

interface ColourField {
  id?: string
  title: string
  value: string
  /** While the colour is dragged, many times a second. */
  drag: (colour: string) => void
  /** When it is chosen. */
  set: (colour: string) => void
}

export const colourField = ({ id, title, value, drag, set }: ColourField): TemplateResult => html`
  <input
    class="colour"
    type="color"
    id=${id ?? nothing}
    title=${title}
    aria-label=${title}
    .value=${value}
    @input=${textTo(drag)}
    @change=${textTo(set)}
  />
`
