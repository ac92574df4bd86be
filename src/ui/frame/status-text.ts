import { html, nothing, type TemplateResult } from 'lit-html'

/** A line that says what just happened, or in red what failed. */
export const statusText = (text: string, isFailure = false): TemplateResult | typeof nothing =>
  text
    ? html`<p class="status-text ${isFailure ? 'failed' : ''}" role=${isFailure ? 'alert' : 'status'}>${text}</p>`
    : nothing
