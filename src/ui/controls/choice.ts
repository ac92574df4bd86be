import { html, nothing, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { ref } from 'lit-html/directives/ref.js'
import { label, titleOf } from './label'

export type Alternative<V> = readonly [value: V, label: string, title?: string]

export interface Choice<V> {
  /** What is chosen here, for those who can't see it. */
  name: string
  /** The attribute in which each button carries its value. */
  attribute: `data-${string}`
  alternatives: readonly Alternative<V>[]
  chosen: V
  choose: (value: V) => void
}

const row = <V>(look: 'choice' | 'tabs', { name, attribute, alternatives, chosen, choose }: Choice<V>) => html`
  <div class=${look} role="group" aria-label=${name}>
    ${alternatives.map(
      ([value, text, title = titleOf(text)]) => html`
        <button
          class=${classMap({ [look === 'tabs' ? 'tab' : 'btn']: true, active: value === chosen })}
          title=${title ?? nothing}
          aria-pressed=${value === chosen}
          ${ref((button) => button?.setAttribute(attribute, String(value)))}
          @click=${() => choose(value)}
        >
          ${label(text)}
        </button>
      `,
    )}
  </div>
`

/** Alternatives of one setting: they stand as one piece. */
export const choice = <V>(options: Choice<V>): TemplateResult => row('choice', options)

/** Alternatives of what is shown below or beside them. */
export const tabs = <V>(options: Choice<V>): TemplateResult => row('tabs', options)
