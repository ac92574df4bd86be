/*
 * Draws the heading above the decks with a slider for the size of their letters. A move of the
 * slider is stored first and then goes through `draw`, which sets the CSS variables on the decks
 * and renders the line again with the size in force.
 */
import { html, render } from 'lit-html'
import { clamp } from '#model/basics/arithmetic'
import { store } from '#state/store'
import { label } from '#ui/controls/label'
import { slider } from '#ui/controls/slider'

const KEY = 'zolvavj_slide_deck_font_px'
const usual = 12

/** Larger letters need wider cards. */
function apply(decks: HTMLElement, wanted: number): number {
  // A stored text that is empty or no number comes in as 0 or NaN; both are falsy, so 12 stands
  // in. At 12 a card is 145 + 14 × 3 = 187px wide.
  const size = clamp(wanted || usual, 9, 22)
  decks.style.setProperty('--deck-font', `${size}px`)
  decks.style.setProperty('--deck-card', `${Math.round(145 + 14 * (size - 9))}px`)
  return size
}

/** The line above the decks, with the size of their texts. */
export function mountTextScale(root: HTMLElement, decks: HTMLElement): void {
  const draw = (wanted: number) => {
    const size = apply(decks, wanted)
    render(
      html`
        <h2>${label('🗂 Diapositivas{ de Canción / Cita}')}</h2>
        <span>1 Clic: Previo · Doble Clic: VIVO</span>
        ${slider({
          id: 'slideDeckTextScaleSlider',
          text: '🔤 {Escala }Texto{ Slides}:',
          title: 'Escalar el tamaño del texto y tarjetas en los paneles de Previo y Program',
          least: 9,
          most: 20,
          step: 0.5,
          value: size,
          shown: `${size}px`,
          shownId: 'slideDeckTextScaleVal',
          slide(value) {
            store.write({ [KEY]: String(value) })
            draw(value)
          },
        })}
      `,
      root,
    )
  }
  draw(Number(store.text(KEY)))
}
