import { html, type TemplateResult } from 'lit-html'
import { editRule } from '#control/automation/edit-rules'
import type { AutomationRule } from '#model/control/automation-records'
import { textTo, typed } from '#ui/controls/typed'

/** A setting of a rule: it is stored as it is typed. */
export interface Field {
  field: keyof AutomationRule
  title: string
  /** What counts while nothing stands there. */
  placeholder?: string | number
  look?: string
  /** For a number: the least and the most, and how far one step goes. */
  range?: readonly [least: number, most: number, step?: number]
}

export const ruleField = (
  place: number,
  rule: AutomationRule,
  { field, title, placeholder = '', look = '', range }: Field,
): TemplateResult => html`
  <input
    class="field small ${look}"
    type=${range ? 'number' : 'text'}
    min=${range?.[0] ?? ''}
    max=${range?.[1] ?? ''}
    step=${range?.[2] ?? 1}
    title=${title}
    aria-label=${title}
    placeholder=${placeholder}
    autocomplete="off"
    spellcheck="false"
    .value=${typed(String(rule[field] ?? ''))}
    @input=${textTo((text) => editRule(place, { [field]: text }))}
  />
`

export const ruleChoice = <F extends 'trigger' | 'protocol' | 'midiType' | 'httpMethod'>(
  place: number,
  rule: AutomationRule,
  field: F,
  title: string,
  options: readonly (readonly [value: AutomationRule[F], text: string])[],
): TemplateResult => html`
  <select
    class="field small"
    title=${title}
    aria-label=${title}
    @change=${({ target }: Event) => editRule(place, { [field]: (target as HTMLSelectElement).value })}
  >
    ${options.map(([value, text]) => html`<option value=${value} .selected=${value === rule[field]}>${text}</option>`)}
  </select>
`
