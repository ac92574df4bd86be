import { html, nothing } from 'lit-html'
import { label, titleOf } from './label'

/** A button in the head of a deck. */
export const deckButton = (
  id: string,
  text: string,
  press: (event: Event) => void,
  { title = titleOf(text), look = '' } = {},
) => html`
  <button class="btn small ${look}" id=${id} title=${title ?? nothing} @click=${press}>${label(text)}</button>
`
