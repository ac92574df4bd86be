/*
 * Draws the tools above the media grid: the tabs for the kind of media, the slider for card width
 * and the search field. The chosen tab is read from the shared state at each drawing, while tab
 * changes and searches are handed to the shown-items module. The width goes straight to the grid
 * as a CSS variable.
 */
import { html } from 'lit-html'
import { findInputs } from '#live/captures/inputs'
import type { MediaBankTab } from '#model/media/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { type Alternative, tabs } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { textTo } from '#ui/controls/typed'
import { element } from '#ui/frame/element'
import { searchFor, showTab } from './shown-items'

/**
 * Each entry holds the tab's value, its text and its longer hint. The type ties the values to
 * MediaBankTab, so a misspelt one does not compile.
 */
const kinds: readonly Alternative<MediaBankTab>[] = [
  ['loops', '🔁 Loops', 'Videoloops de fondo: Audio Apagado + Loop Activado'],
  ['media', '🎬 Videos', 'Videos con sonido: Audio Activado + 1x'],
  ['images', '🖼 Imágenes', 'Imágenes fijas y placas gráficas (PNG, JPG, WEBP, GIF, SVG)'],
  ['audio', '🎵 Audio', 'Música y sonidos: suena sobre el Loop o escena activa sin pisar la imagen'],
  [
    'live_in',
    '📹 Vivo{ / Cam / NDI}',
    'Cámaras USB, Capturadoras HDMI, NDI Webcam Input y Captura de Ventana o Pantalla en tiempo real',
  ],
  [
    'slideshow',
    '📢 Anuncios{ / Carrusel}',
    'Carrusel automático de Anuncios: reproduce todas las imágenes y videos de una carpeta en orden o aleatorio',
  ],
]

/**
 * The tab changes first and the search for inputs runs on its own afterwards, so a slow answer
 * from the devices does not hold up the switch. Other tabs never start that search.
 */
function choose(tab: MediaBankTab): void {
  showTab(tab)
  if (tab === 'live_in') void findInputs()
}

/**
 * A value that is zero or not a number becomes 155 pixels. The width is set on the grid element,
 * which must be in the page, and is not stored, so it lasts only as long as that element.
 */
function resize({ target }: Event): void {
  const width = (target as HTMLInputElement).valueAsNumber || 155
  element('videoLoopsGrid').style.setProperty('--card-width', `${width}px`)
  raise('bank')
}

/** What kind of media is shown, how large, and what is searched among them. */
export const bankTools = () => html`
  ${tabs({
    name: 'Tipo de media',
    attribute: 'data-mbank',
    alternatives: kinds,
    chosen: state.activeMediaBankTab,
    choose,
  })}
  <label class="card-width" title="Lupa de tamaño de miniaturas">
    <span class="long">${label('🔍 Lupa:')}</span>
    <input type="range" id="mediaBankScaleSlider" min="110" max="260" step="10" value="155" @input=${resize} />
  </label>
  <input
    class="field"
    id="mediaBankSearchInput"
    type="search"
    placeholder="Buscar asset..."
    aria-label="Buscar asset"
    @input=${textTo(searchFor)}
  />
`
