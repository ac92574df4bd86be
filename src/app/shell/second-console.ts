/*
 * Fills one place in the top bar with either a button that opens the second console or, inside
 * that console, a plain sign, and gives the second window its own title. Both templates are built
 * once, as nothing in them changes; the choice between them is read from the state at each draw.
 */
import { html } from 'lit-html'
import { openSecondControlWindow } from '#live/outputs/open-output'
import { state } from '#state/state'
import { label } from '#ui/controls/label'

const opener = html`
  <button
    class="tab"
    id="openSecondControlWindowBtn"
    title="Abrir una 2ª Ventana de Control sincronizada (ej: tener Canciones & Biblia en un monitor mientras operás Loops/Media en el otro)"
    aria-label="2ª Ventana"
    @click=${openSecondControlWindow}
  >
    ${label('⧉ {2ª Ventana}')}
  </button>
`

/**
 * Shares its id with the button; a draw returns one of the two, so the id is not doubled.
 */
const sign = html`
  <span
    class="pill active"
    id="openSecondControlWindowBtn"
    title="Esta es la 2ª Ventana de Control conectada en tiempo real al Motor Principal"
  >
    ${label('🔗 {Ventana }Auxiliar{ Sincronizada}')}
  </span>
`

/** Opens the second console. There a sign in its place tells the two apart. */
export const secondConsole = () => (state.IS_COMPANION_CONTROL_WIN ? sign : opener)

export function nameSecondConsole(): void {
  if (!state.IS_COMPANION_CONTROL_WIN) return
  document.title = 'Zolva VJ · 2ª VENTANA DE CONTROL (Canciones, Biblia & Escenas)'
}
