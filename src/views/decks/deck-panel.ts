/*
 * Draws the panel of the selected deck: a heading with its state, the buttons that drive it, the
 * settings and an empty grid for slides. One question decides most of it, whether the selected
 * deck is the one on air; the answer sets the label, the slide number and what the main button
 * does. Before going live the slide number comes from the preview, afterwards from the live state.
 */
import { html, nothing } from 'lit-html'
import { getSelectedPresentationDeck } from '#library/decks/decks'
import { deckOnAir } from '#live/decks/show-slide'
import { clamp } from '#model/basics/arithmetic'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { deckButton } from '#ui/controls/deck-button'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { streamModeChoice } from '#ui/controls/stream-mode-choice'
import { showAlert } from '#ui/dialogs/messages'
import { deck } from '#ui/lists/deck'
import { deckSettings } from './deck-settings'
import { zoomSlider } from './slide-zoom'

/** Where the deck is not all of the stream, the operator wants to see the stream. */
const showStreamMonitor = () => actions.setHomeMonitorGridMode?.(4)

/**
 * Without the first test, no deck on air and none selected would be undefined on both sides and
 * pass as on air. Another deck being on air also gives false.
 */
const isShownOnAir = () => deckOnAir() !== undefined && deckOnAir() === getSelectedPresentationDeck()

/**
 * Wrapped once for the module, so redraws keep the same handler. The state is asked again at the
 * press, not taken from the last drawing.
 */
const toggle = pressOnce(() => {
  const shown = getSelectedPresentationDeck()
  if (isShownOnAir()) {
    // Comes before the check for a selection, so closing never asks for one.
    actions.closeLivePresentation?.()
  } else if (!shown) {
    void showAlert('Importá o seleccioná primero una presentación.')
  } else if (actions.goLiveWithPresentation?.(pressedHere(), shown.id, state.pvwPresentationSlideIdx)) {
    // Reached only when going live reports success. It starts from the slide in the preview, so
    // what was prepared is what appears.
    if (state.streamOutputConfig.presStreamMode !== 'full') showStreamMonitor()
  }
})

/**
 * Copies the name with its slide count at this moment, for example "📊 Charla (12 slides)"; the id
 * keeps the link to the deck.
 */
function addToSetlist(): void {
  const shown = getSelectedPresentationDeck()
  if (!shown) {
    void showAlert('Seleccioná primero una presentación.')
    return
  }
  const { id, title, slides } = shown
  actions.addMasterEventItem?.({ kind: 'presentation', presId: id, name: `📊 ${title} (${slides.length} slides)` })
}

/**
 * The setlist button is left out where its action is missing, while the others stay and do
 * nothing. Leaving is hidden by a look, not removed, and depends on any live presentation, even
 * one that is not selected.
 */
const tools = () => html`
  ${actions.addMasterEventItem ? deckButton('presAddToSetlistBtn', '+Setlist', pressOnce(addToSetlist)) : nothing}
  ${deckButton(
    'presCloseLiveBtn',
    '🧹 Salir',
    pressOnce(() => actions.closeLivePresentation?.()),
    { title: 'ESC: Cerrar presentación', look: state.livePresentationState.active ? '' : 'gone' },
  )}
  ${deckButton('presPrevSlideBtn', '◀ Ant.', () => actions.stepPresentationSlide?.(pressedHere(), -1), { title: 'Slide Anterior (Flecha Izquierda)' })}
  ${deckButton('presNextSlideBtn', 'Sig. ▶', () => actions.stepPresentationSlide?.(pressedHere(), 1), {
    title: 'Slide Siguiente (Flecha Derecha)',
    look: 'next',
  })}
`

const streamModes = () => html`
  <span class="long">${label('📡 En Salida Stream:')}</span> ${streamModeChoice('pres', '🖥 Full{ en Stream}')}
`

/** The slides of the selected deck, under what drives them. */
export function deckPanel() {
  const shown = getSelectedPresentationDeck()
  const isOnAir = isShownOnAir()
  const count = shown?.slides.length ?? 0
  // The preview index may be left from a longer deck: 11 with 5 slides becomes 4 and reads "Slide
  // 5 / 5". The live index is taken as it is. Indexes count from 0, the text from 1.
  const index = isOnAir ? state.livePresentationState.slideIdx : clamp(state.pvwPresentationSlideIdx, 0, count - 1)
  // The slide grid has no binding inside, so a redraw of the panel keeps the slides placed in it.
  return deck(
    {
      state: isOnAir ? 'on-air' : shown ? 'prepared' : '',
      role: isOnAir ? '● EN AIRE{ (PROGRAM)}' : '👁 PREVIO',
      title: shown?.title ?? 'Importá un PDF, PPTX o Secuencia de Imágenes arriba',
      detail: shown ? `Slide ${index + 1} / ${count}` : nothing,
      tools: tools(),
    },
    html`
      <div class="toolbar deck-tools">
        <button class="btn small ${isOnAir ? 'on-air' : ''}" id="presGoLiveToggleBtn" @click=${toggle}>
          ${label(isOnAir ? '🔴 {PRESENTACIÓN }EN VIVO: ON' : '🔴 Lanzar a VIVO{: OFF}')}
        </button>
        ${streamModes()} ${deckSettings()} ${zoomSlider}
      </div>
      <div class="card-grid" id="presSlidesGrid"></div>
    `,
  )
}
