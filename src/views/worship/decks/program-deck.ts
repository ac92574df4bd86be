/*
 * Draws the deck of the song on air: a heading, the tools and one card per slide. `programDeck`
 * hands the live record it is given to all three, while the warning about words in the background
 * reads the scene from `state`. The buttons change nothing here; they call into `actions`, and
 * what comes of it shows when the deck is drawn again.
 */
import { html, nothing } from 'lit-html'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import type { LiveWorshipState } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { deckButton } from '#ui/controls/deck-button'
import { pressOnce } from '#ui/controls/press-once'
import { deck } from '#ui/lists/deck'
import { slideCard } from './slide-card'
import { wordsBelow } from './words-below'

/** What is on air, until it begins to close. */
export function itemOnAir(): LiveWorshipState | undefined {
  // A record that is active but has no slides counts as nothing on air, too.
  const live = state.liveWorshipState
  return live.active && !live.closing && live.slides.length > 0 ? live : undefined
}

/**
 * Wrapped once for the module, so each draw gives the button the same handler.
 */
const close = pressOnce(() => actions.closeLiveWorshipSong?.(pressedHere()))
const hide = pressOnce(() => actions.toggleHideMainLyrics?.())

const tools = ({ hideMainText }: LiveWorshipState) => html`
  ${wordsBelow(getEffectiveProgramScene(state))}
  ${deckButton('clearLiveSlideBtn', '🧹 Salir{ (ESC)}', close, { title: 'ESC: Cerrar canción' })}
  ${deckButton('worshipHideTextBtn', '🙈 Letra{ (F9)}', hide, {
    title: 'F9: Ocultar solo la letra en Pantalla Principal',
    look: hideMainText ? 'muted' : '',
  })}
  ${deckButton('prevSlideBtn', '◀ Ant.', () => actions.stepWorshipSlide?.(-1), {
    title: 'Slide Anterior (Flecha Izquierda o MIDI)',
  })}
  ${deckButton('nextSlideBtn', 'Sig. ▶', () => actions.stepWorshipSlide?.(1), {
    title: 'Slide Siguiente (Flecha Derecha o MIDI)',
    look: 'next',
  })}
`

/**
 * `slideIdx` counts from 0: 2 with eight slides reads "Slide 3/8". Without a key the tone is left
 * out.
 */
const detail = ({ hideMainText, slideIdx, slides, key }: LiveWorshipState) => html`
  ${hideMainText ? html`<b class="hidden-text">(LETRA OCULTA F9)</b>` : nothing}
  Slide ${slideIdx + 1}/${slides.length}${key ? ` · Tono ${key}` : ''}
`

/**
 * With `slideIdx` 2, card 2 is the shown one and card 3 the next; on the last slide no card is
 * next.
 */
export const programDeck = (live: LiveWorshipState) =>
  deck(
    { state: 'on-air', role: '● PROGRAM{ (EN AIRE)}', title: live.title, detail: detail(live), tools: tools(live) },
    live.slides.map((slide, index) =>
      slideCard(slide, {
        deck: 'program',
        index,
        isShown: index === live.slideIdx,
        isNext: index === live.slideIdx + 1,
      }),
    ),
  )
