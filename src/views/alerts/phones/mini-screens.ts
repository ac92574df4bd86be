/*
 * Draws small imitations of the phone pages, picked from a table by the kind of page. Texts,
 * numbers and lit marks are fixed samples and no state is read, so a drawing stays the same
 * whatever the program is doing. The two calling pages share one layout, and the others only share
 * the header line.
 */
import { html, type TemplateResult } from 'lit-html'
import type { PhonePage } from '#model/phones/phone-pages'

const head = (name: string, tail: string) => html`<header><b>${name}</b><i>${tail}</i></header>`

const caller = (name: string, value: string, words: string) => html`
  ${head(name, '●')}
  <strong>${value}</strong>
  <p>${words}</p>
  <p class="lit">📺 MOSTRAR EN PANTALLA</p>
`

/**
 * Keyed by PhonePage, so a new kind of page without a drawing fails the type check. The entries
 * are functions, so only the drawing asked for is built.
 */
const screens: Record<PhonePage, () => TemplateResult> = {
  remoto: () => html`
    ${head('📱 PWA Control Total', '●')}
    <p class="parts"><span class="lit">🟢 VIVO</span><span>🎬 Logo</span><span>⬛</span></p>
    <p class="line">1. 🎵 Canción / Cita / Video ▶</p>
    <p class="parts"><span>📋 Set</span><span>🎵 Canc</span><span>📖 Bib</span><span>🎬 Med</span></p>
  `,
  pasador: () => html`
    ${head('📊 Pasador PPT/PDF', '3/12')}
    <p>📝 Notas del orador visibles...</p>
    <p class="parts large"><span>◀ ATRÁS</span><span class="lit">SIG. ▶</span></p>
  `,
  ujieres: () => caller('🚗 App Móvil Ujier', 'AB 123 CD', 'Patente AB 123 CD acercarse...'),
  kids: () => caller('🧸 App Móvil Kids', '# 142', 'Kids #142 acercarse a 1er piso'),
  produccion: () => html`
    ${head('⏱ Control Timming', '24:10')}
    <p class="parts"><span>⏯ Play</span><span>⏹ Parar</span></p>
    <p class="line lit">1. Alabanza (25m) ●</p>
    <p class="line">2. Predicación (35m)</p>
  `,
}

/** What a page looks like, for who hands out the codes. */
export const buildMiniScreenPreviewHtml = (kind: PhonePage): TemplateResult =>
  html`<div class="mini-screen" aria-hidden="true">${screens[kind]()}</div>`
