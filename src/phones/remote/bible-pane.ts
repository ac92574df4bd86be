/*
 * Draws the Bible pane: pills for the versions, a form that puts a typed reference on air, and
 * buttons to step through verses. It keeps no state and sends presses through tap, so the chosen
 * pill moves only when a later snapshot names another version.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { Pane } from './pane'

const USUAL = 'RV1909'

export const biblePane: Pane = ({ snapshot, tap }) => {
  const inUse = snapshot?.activeBibleVersion || USUAL
  // Before the first snapshot, or when it lists no versions, the usual one stands alone as a pill.
  const { bibleVersions = [USUAL] } = snapshot ?? {}
  const go = (event: Event) => {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault()
    const { value } = (event.target as HTMLFormElement).elements.namedItem('query') as HTMLInputElement
    if (value.trim()) void tap('bible_query_go', { query: value.trim(), goLive: true })
  }
  return html`
    <article class="card">
      <header><h2>📖 Proyectar Cita Bíblica</h2><small>${inUse}</small></header>
      <div class="pills">
        ${bibleVersions.map(
          (ver) => html`
            <button class=${classMap({ chosen: ver === inUse })} @click=${() => tap('bible_version', { ver })}>${ver}</button>
          `,
        )}
      </div>
      <form class="line" @submit=${go}>
        <input
          class="field"
          name="query"
          placeholder="Ej: Juan 3 16, Salmos 23:1-4, Romanos 8 28..."
          aria-label="Cita"
          autocomplete="off"
          enterkeyhint="go"
        />
        <button class="take">🔴 VIVO</button>
      </form>
      <div class="steps">
        <button @click=${() => tap('slide_prev', {})}>◀ Vers. Ant.</button>
        <button class="next" @click=${() => tap('slide_next', {})}>Sig. Vers. ▶</button>
      </div>
    </article>
  `
}
