/*
 * Sets the card width of the slide grid through a CSS property and remembers the slider's value in
 * the store.
 */
import { html } from 'lit-html'
import { clamp } from '#model/basics/arithmetic'
import { raise } from '#state/hub'
import { store } from '#state/store'
import { element } from '#ui/frame/element'

const KEY = 'zolvavj_pres_zoom_px'
const usual = 180

/**
 * Missing or unreadable text parses to NaN, which like 0 falls back to 180. Other numbers are held
 * between 120 and 300, so "500" gives 300.
 */
const storedZoom = () => clamp(Number.parseInt(store.text(KEY) ?? '', 10) || usual, 120, 300)

export const applyZoom = (pixels = storedZoom()): void =>
  element('presSlidesGrid').style.setProperty('--card-width', `${pixels}px`)

function zoom({ target }: Event): void {
  const pixels = (target as HTMLInputElement).valueAsNumber
  store.write({ [KEY]: String(pixels) })
  applyZoom(pixels)
  raise('view')
}

/** How wide a slide is at the least. */
export const zoomSlider = html`
  <input
    type="range"
    id="presSlidesZoomSlider"
    min="120"
    max="300"
    step="10"
    value=${storedZoom()}
    title="Tamaño"
    aria-label="Tamaño de las diapositivas"
    @input=${zoom}
  />
`
