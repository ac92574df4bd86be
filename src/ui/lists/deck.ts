import { html, type TemplateResult } from 'lit-html'
import { label } from '#ui/controls/label'

interface Deck {
  state: 'on-air' | 'prepared' | ''
  /** What the deck is: `● PROGRAM{ (EN AIRE)}`. */
  role: string
  title: string
  detail?: unknown
  /** The steps to the slide before and after are the last of them. */
  tools?: unknown
}

/** Everything of one song, passage or presentation that can be shown, under its name. */
export const deck = ({ state, role, title, detail, tools }: Deck, slides: unknown): TemplateResult => html`
  <section class="deck ${state}">
    <header class="deck-head">
      <strong>${label(role)}</strong>
      <h2 title=${title}>${title}</h2>
      <span class="deck-detail">${detail}</span>
      ${tools}
    </header>
    <div class="deck-slides">${slides}</div>
  </section>
`
