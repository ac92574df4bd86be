import { html, render } from 'lit-html'
import { openMainOutput1MasterPopup } from '#live/outputs/open-output'
import './setup.css'

/** Where the operator opens what the hall sees. */
const outputsCard = html`
  <section class="card">
    <h2 class="card-title">📡 Salidas</h2>
    <div class="card-row">
      <span>🖥 1. Output 1 Master (LED / Proyector)</span>
      <button class="btn" title="Abrir ventana dedicada Output 1 Master" @click=${openMainOutput1MasterPopup}>
        ⧉ Ventana
      </button>
    </div>
  </section>
`

export const mountSetupView = (root: HTMLElement): void => void render(outputsCard, root)
