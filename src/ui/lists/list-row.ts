import { html, nothing, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { signed } from '#ui/controls/label'

interface ListRow {
  id: string
  /** What kind of thing it is, as 🎵 for a song. */
  sign: string
  name: string
  /** Its name unless more is to be said of it. */
  title?: string
  /** Its place in the running order. */
  number?: number
  picture?: unknown
  /** Behind the name. */
  detail?: unknown
  /** What can be done with it: shown under the pointer, with the focus, and while the row is selected. */
  tools?: unknown
  /** Stands at the end of every row, as ▶ does. */
  end?: unknown
  /** The desk's states, and marks of this list alone. */
  marks?: Record<string, boolean>
}

/** A row of a running order, a library or a playlist. The list listens (`answerClicks`) and goes by the id. */
export const listRow = ({
  id,
  sign,
  name,
  title = name,
  number,
  picture,
  detail,
  tools,
  end,
  marks,
}: ListRow): TemplateResult => html`
  <li class=${classMap({ row: true, ...marks })} data-id=${id}>
    ${number === undefined ? nothing : html`<span class="row-number">${number}.</span>`}
    ${picture}
    <span class="row-name" title=${title}>${signed(sign, name)}</span>
    ${detail ? html`<span class="row-detail">${detail}</span>` : nothing}
    ${tools ? html`<span class="row-tools">${tools}</span>` : nothing}
    ${end}
  </li>
`
