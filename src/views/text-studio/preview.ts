/*
 * Sets up the monitor of the text studio: tools for the sample, the backdrop and the margin guide,
 * and below them the canvas. The tools store each choice in the studio settings, and the painter
 * reads it from there at its next frame, so neither calls the other. The outer markup must be
 * rendered first, because tools and picture are drawn into elements that are found in it by id.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { addPainter } from '#live/frames/frame-loop'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { choice } from '#ui/controls/choice'
import { recordSelect } from '#ui/controls/record-select'
import { select } from '#ui/controls/select'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { renderTextThemeLivePreview } from './draw-preview'
import { chosenStyle, isStyleOnAir, LIVE, type Sample, show, studio } from './studio'

/**
 * The first of each pair is the mode that the backdrop drawing tests for; live_bg has no test of
 * its own there and is what remains after the other three.
 */
const backdrops = [
  ['live_bg', '🔴 Loop / Fondo'],
  ['checker', '🏁 Transparencia'],
  ['black', '⬛ Negro Puro'],
  ['white', '⬜ Blanco Puro'],
] as const

/**
 * Disabled in the other modes, since those paint no scene. A stored id that matches no preset is
 * shown as the entry for following the live background, and picking that entry stores LIVE.
 */
const backgroundSelect = () => html`
  <fieldset ?disabled=${studio.ttBackdropMode !== 'live_bg'}>
    ${recordSelect({
      id: 'ttPreviewBgPresetSelect',
      title: 'Fondo de la muestra',
      none: '🔴 Seguir Fondo actual en VIVO',
      records: state.presets,
      option: ({ isOverlay, name }) => (isOverlay ? undefined : name),
      chosen: state.presets.some(({ id }) => id === studio.ttPreviewBgPresetId) ? studio.ttPreviewBgPresetId : '',
      choose: (id) => show({ ttPreviewBgPresetId: id || LIVE }),
    })}
  </fieldset>
`

const tools = () => html`
  ${choice<Sample>({
    name: 'Texto de prueba en el lienzo',
    attribute: 'data-tt-sample',
    alternatives: [
      ['verse', '📖 Verso / Canción'],
      ['font_test', '🔤 Font Test{ (Aa 123 ÁÉ)}'],
    ],
    chosen: studio.ttSampleMode,
    choose: (ttSampleMode) => show({ ttSampleMode }),
  })}
  <label class="backdrop" title="Fondo del monitor para calibrar sombras oscuras, strokes blancos o glows">
    <span class="long">👁 Fondo:</span>
    ${select({
      id: 'ttBackdropModeSelect',
      options: backdrops,
      chosen: studio.ttBackdropMode,
      choose: (ttBackdropMode) => show({ ttBackdropMode }),
    })}
  </label>
  ${backgroundSelect()}
  ${check({
    id: 'ttShowMarginGuideChk',
    text: '📐 {Mostrar }Margen',
    isOn: studio.ttShowMarginGuide,
    set: (ttShowMarginGuide) => show({ ttShowMarginGuide }),
  })}
`

/** Red while an audience sees each change. */
function picture() {
  const style = chosenStyle()
  // With no style chosen the frame is not marked, and isStyleOnAir is not asked.
  const isOnAir = style !== undefined && isStyleOnAir(style)
  return html`
    <figure class=${classMap({ monitor: true, 'on-air': isOnAir })}>
      <canvas id="textThemeEditorCanvas" width="1280" height="720"></canvas>
    </figure>
  `
}

/** How the chosen style looks, on a sample and a background that the operator chooses. */
export function mountPreview(root: HTMLElement): void {
  render(
    html`
      <div class="toolbar" id="ttPreviewTools"></div>
      <div id="ttPreviewPicture"></div>
      <p class="remark">
        Usá ⬛ Negro Puro o ⬜ Blanco Puro arriba para calibrar con precisión sombras, extrude 3D, glows y contornos.
      </p>
    `,
    root,
  )
  // The tools also follow the presets, because the background select lists them, and the picture
  // follows worship for its on-air mark.
  keepDrawn(element('ttPreviewTools'), ['editor', 'presets'], tools)
  keepDrawn(element('ttPreviewPicture'), ['editor', 'worship'], picture)
  // The canvas is named by its id, which must stay the same as in the picture's markup. The
  // painter is given the canvas's own 1280 by 720 grid to fill, whatever size the page shows it
  // at.
  addPainter({ view: 'editor', canvas: 'textThemeEditorCanvas', paint: renderTextThemeLivePreview })
}
