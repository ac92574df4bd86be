import { html, type TemplateResult } from 'lit-html'
import { label } from '#ui/controls/label'

/** What a part of the page is called, and at its right what can be done with it. */
export const sectionHead = (title: string | TemplateResult, tools?: unknown): TemplateResult => html`
  <header class="section-head"><h2>${typeof title === 'string' ? label(title) : title}</h2>${tools}</header>
`
