import { html, type TemplateResult } from 'lit-html'

/** Stands where a list would be: why nothing is there, and what brings something. */
export const emptyState = (text: unknown): TemplateResult => html`<p class="empty">${text}</p>`
