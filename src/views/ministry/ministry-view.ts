/*
 * Lays out the page of the ministry: a head with the button that makes the overlays, the profile,
 * and the list of cards. The frame is rendered once, and keepDrawn then fills the profile and the
 * cards from the state whenever their topics are raised. Making overlays leaves this page and
 * shows the result among the presets of the home view.
 */
import { html, render } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { addCard } from '#live/ministry/edit-ministry'
import { generateMinistryOverlaysPack } from '#live/ministry/generate-overlays'
import { state } from '#state/state'
import { showView } from '#state/views'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { showAlert } from '#ui/dialogs/messages'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { announcement } from './announcement'
import './ministry.css'
import { profileCard } from './profile-card'

/**
 * Waits for the pack to be made before leaving the page. The view changes whether or not it could
 * be stored, because the overlays exist in either case: a falsy answer just means they last until
 * the program is closed, and the message says so.
 */
async function generate(): Promise<void> {
  const isKept = await generateMinistryOverlaysPack()
  // Set before showView, so the home view opens with the presets in front.
  state.homeCenterSubTab = 'presets'
  showView('home')
  showAlert(
    isKept
      ? '✅ Propuesta de Overlays generada en "Overlays Ministerio" (con tu Logo PNG y formato dual Pantalla Principal + Stream Zócalo).'
      : '⚠️ No se pudo guardar en el disco: los overlays están hasta que cierres el programa. Liberá espacio y generalos de nuevo.',
  )
}

/**
 * A fixed template without state. The ids in it are what mountMinistryView and the tests look up.
 */
const layout = html`
  <header class="toolbar ministry-head">
    <h1>${label('⛪ Identidad del Ministerio / Iglesia & Generador de Overlays')}</h1>
    <button class="btn next push" id="generateMinistryOverlaysBtn" @click=${pressOnce(generate)}>
      ${label('✨ Generar / Actualizar Overlays de mi Iglesia')}
    </button>
  </header>
  <section class="sheet" id="ministryProfile"></section>
  <section id="ministryCards">
    ${sectionHead(
      '🪧 Tarjetas / Placas del Ministerio',
      html`
        <button class="btn small" id="addMinistryDynamicCardBtn" @click=${pressOnce(addCard)}>
          ${label('＋ Nueva Tarjeta / Placa')}
        </button>
      `,
    )}
    <div id="ministryDynamicCardsContainer"></div>
  </section>
`

/** Who the church is, and the announcements of which its overlays are made. */
export function mountMinistryView(root: HTMLElement): void {
  // Has to come first, since the two places below are found by id inside this layout.
  render(layout, root)
  keepDrawn(element('ministryProfile'), ['ministry', 'editor'], profileCard)
  // Keyed by the card's id, so the elements follow their card. When the second of three cards is
  // deleted, the third keeps its own inputs, with focus and cursor, and does not take over those
  // of the second.
  keepDrawn(element('ministryDynamicCardsContainer'), 'ministry', () =>
    repeat(state.ministryInfo.cardsList, ({ id }) => id, announcement),
  )
}
