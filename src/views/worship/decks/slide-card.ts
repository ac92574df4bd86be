/*
 * Draws one slide as a card, for the deck on air and for the preview alike. The deck's name
 * decides the hint, the class of a shown card and where the presses on the bar stepper go. The
 * card has no click handler of its own, but carries deck and index in `data-id`.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { stepSlideBars } from '#live/worship/step-bars'
import { or } from '#model/basics/arithmetic'
import type { Slide } from '#model/songs/worship-records'
import { getSectionTagColor } from '#model/stage/slide-tags'
import { state } from '#state/state'
import { colourStyle } from '#ui/frame/colour'
import { marked } from '#ui/lists/marked'

type DeckName = 'program' | 'preview'

interface SlideCard {
  deck: DeckName
  index: number
  /** On air or picked for the preview, and so in the colour of its deck. */
  isShown: boolean
  /** Comes after the one on air. */
  isNext?: boolean
  /** What was searched, if it stands in this slide. */
  found?: string
}

const hints = {
  program: 'Clic para cambiar a este slide en VIVO',
  preview: '1 Clic: Ver este slide en Monitor Previo · Doble Clic: Arrancar en VIVO desde aquí',
} as const

/**
 * A slide's own `bars` wins even when it is 0, as `??` gives way only to null and undefined;
 * otherwise the default of the auto mode is shown.
 */
const stepper = (deck: DeckName, index: number, bars: number | undefined) => {
  const step = (delta: number, face: string) => html`
    <button aria-label="${face} barra" @click=${() => stepSlideBars(deck, index, delta)}>${face}</button>
  `
  return html`
    <span class="slide-bars" title="Cantidad de barras/compases que dura este slide en modo Auto-Slide">
      ${step(-1, '−')}<b>${bars ?? or(state.worshipAutoBarsState.defaultBars, 4)}b</b>${step(1, '+')}
    </span>
  `
}

/** What the stage gets with the slide, in the colours of its tags where the ground is dark. */
function stageLines({ verseRef, metaTags }: Slide, isDark: boolean) {
  // Tags without text are dropped, and so is a COMENTARIO that repeats the verse reference: with
  // "Salmo 23" in both, only the 📖 line is drawn.
  const lines = Object.entries(metaTags).filter(([code, text]) => text && !(code === 'COMENTARIO' && verseRef === text))
  return html`
    ${verseRef ? html`<small>📖 ${verseRef}</small>` : nothing}
    ${lines.map(([code, text]) => {
      const colour = state.customSlideTags.find((tag) => tag.code === code)?.color ?? '#fbbf24'
      return html`<small title="#${code}" style=${isDark ? colourStyle(colour) : nothing}>#${code}: ${text.replaceAll('\n', ' · ')}</small>`
    })}
  `
}

/**
 * A shown card counts as light ground, so `stageLines` gets `!isShown` and leaves the tag colours
 * out there. `data-id` holds the index from 0, while the number to read is one higher. A slide
 * with a verse reference gets no stepper.
 */
export const slideCard = (slide: Slide, { deck, index, isShown, isNext, found }: SlideCard) => html`
  <article
    class=${classMap({
      slide: true,
      'on-air': isShown && deck === 'program',
      prepared: isShown && deck === 'preview',
      next: Boolean(isNext),
    })}
    data-id="${deck} ${index}"
    title=${hints[deck]}
  >
    <header>
      <i style="background: ${getSectionTagColor(slide.tag)}"></i>
      <span class="slide-tag">${slide.tag || `SLIDE ${index + 1}`}</span>
      ${found ? html`<b class="slide-found">🔎 BUSCADO</b>` : nothing}
      <span class="slide-number">#${index + 1}</span>
      ${slide.verseRef ? nothing : stepper(deck, index, slide.bars)}
    </header>
    ${
      slide.isBlank
        ? html`<p class="slide-blank">— (SLIDE VACÍO / INSTRUMENTAL) —</p>`
        : html`<p>${found ? marked(slide.text, found) : slide.text}</p>`
    }
    ${stageLines(slide, !isShown)}
  </article>
`
