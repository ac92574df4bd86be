import { html, nothing, type TemplateResult } from 'lit-html'

interface Select<V> {
  id: string
  /** Where no label around it says what is chosen. */
  title?: string
  options: readonly (readonly [value: V, text: string])[]
  chosen: V
  choose: (value: V) => void
}

/** A choice among a few alternatives that take little room. */
export const select = <V>({ id, title, options, chosen, choose }: Select<V>): TemplateResult => html`
  <select
    class="field small"
    id=${id}
    title=${title ?? nothing}
    aria-label=${title ?? nothing}
    @change=${({ target }: Event) => {
      const option = options[(target as HTMLSelectElement).selectedIndex]
      if (option) choose(option[0])
    }}
  >
    ${options.map(([value, text]) => html`<option value=${value} .selected=${value === chosen}>${text}</option>`)}
  </select>
`
