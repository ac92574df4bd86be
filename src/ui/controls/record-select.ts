import { html, nothing, type TemplateResult } from 'lit-html'
import { type ChildPart, Directive, directive } from 'lit-html/directive.js'
import { guard } from 'lit-html/directives/guard.js'

/** Behind the options, so that they are there when one is chosen. */
class Chosen extends Directive {
  override update({ parentNode }: ChildPart, [id]: [string]) {
    const select = parentNode as HTMLSelectElement
    if (select.value !== id) select.value = id
    return nothing
  }
  render(_id: string): unknown {
    return nothing
  }
}
const chosenOption = directive(Chosen)

interface RecordSelect<R> {
  id?: string
  title: string
  /** The choice of none of them. */
  none?: string
  records: readonly R[]
  /** What is said of a record; one without a text is no choice. */
  option: (record: R) => string | undefined
  chosen?: string
  choose: (id: string) => void
}

/** A choice among stored records: styles, scenes. There may be thousands, so options are made anew only with another list. */
export const recordSelect = <R extends { id: string }>({
  id,
  title,
  none,
  records,
  option,
  chosen = '',
  choose,
}: RecordSelect<R>): TemplateResult => html`
  <select
    class="field small record-select"
    id=${id ?? nothing}
    title=${title}
    @change=${({ target }: Event) => choose((target as HTMLSelectElement).value)}
  >
    ${none === undefined ? nothing : html`<option value="">${none}</option>`}
    ${guard([records], () =>
      records.flatMap((record) => {
        const text = option(record)
        return text === undefined ? [] : html`<option value=${record.id}>${text}</option>`
      }),
    )}
    ${chosenOption(chosen)}
  </select>
`
