import { html } from 'lit-html'
import type { Shown } from './shown'
import { moveColumnOrder } from './view-prefs'

/** Moves a column on this device. */
export const columnArrow = ({ record, prefs, setPrefs }: Shown, id: string, direction: -1 | 1) => html`
  <button
    title=${direction < 0 ? 'Mover a la izquierda' : 'Mover a la derecha'}
    @click=${() => setPrefs(moveColumnOrder(prefs, record.customColumns, id, direction))}
  >
    ${direction < 0 ? '◀' : '▶'}
  </button>
`
