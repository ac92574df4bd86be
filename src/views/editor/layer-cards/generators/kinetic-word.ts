/*
 * Lists the settings of the word generator: the text and its font, the visual style, then what
 * belongs to certain styles, and last the spacing, stroke, shadow and box that every style offers.
 * The chosen style decides through the conditions which of the middle rows are shown.
 */
import type { KindControls } from '../kind-controls'
import { fontList, list, nonZero, slider, text, when } from '../layer-rows'

/**
 * 'stencil_wall' brings the phrase, the contrast and the number of wall rows, 'warp_pinch' the
 * lens and the wall rows, while 'hero' brings none of these. A new style made of rows has to be
 * named in the condition of wallRows too, or its number can't be set. Stroke, shadow and box start
 * at 0, which their sliders keep as a value.
 */
export const kineticWord: KindControls = {
  title: '🧱 Muro de Texto & Cinético (6 Estilos)',
  rows: [
    text('', 'text', { placeholder: 'JESÚS', title: 'Palabra principal (ej: JESÚS, SANTO)...' }),
    fontList,
    list('Estilo Visual', 'style', [
      ['stencil_wall', '🔦 Muro Stencil Nombres'],
      ['wall', '🧱 Muro Cinético Plano'],
      ['twin_arches', '🏛 Muro Arcos Gemelos'],
      ['three_pillars', '🗿 Muro Tres Pilares'],
      ['frame_wall', '🖼 Muro Marco / Ventana'],
      ['warp_pinch', '🔍 Lente Curvo Warp'],
      ['backlit_3d_wall', '🌅 Relieve 3D Contraluz'],
      ['chrome_extrude', '🪩 Cromado Extruido'],
      ['neon_tube', '💡 Tubo Neón'],
      ['candlelight', '🕯 Resplandor Vela'],
      ['crt_glow', '📺 Resplandor CRT'],
      ['hero', '✨ Título Principal'],
      ['outline', '✏️ Contorno'],
    ]),
    text('', 'wallPhrase', {
      lines: 2,
      placeholder: 'PRÍNCIPE DE PAZ · CORDERO DE DIOS · REY DE REYES · REDENTOR · ',
      title: 'Nombres de fondo...',
      when: when('style', 'stencil_wall'),
    }),
    slider('Contraste Stencil', 'stencilContrast', [0.2, 0.98, 0.02], 0.88, 'share', {
      when: when('style', 'stencil_wall'),
    }),
    slider('Curvatura Lente', 'lensPinch', [0, 1.2, 0.04], 0.68, 'share', { when: when('style', 'warp_pinch') }),
    slider('Radio Luz Trasera', 'spotRadius', [0.25, 1.3, 0.05], 0.65, 'share', {
      when: when('style', 'backlit_3d_wall'),
    }),
    nonZero('Filas del Muro', 'wallRows', [3, 42, 1], 16, 'none', {
      when: when(
        'style',
        'wall',
        'stencil_wall',
        'twin_arches',
        'three_pillars',
        'frame_wall',
        'warp_pinch',
        'backlit_3d_wall',
      ),
    }),
    slider('Espaciado Letras', 'tracking', [0, 40, 1], 6, 'px'),
    slider('Grosor Stroke', 'txtStrokeW', [0, 18, 1], 0, 'px'),
    slider('Blur Sombra', 'txtShadowBlur', [0, 45, 1], 0, 'px'),
    slider('Dist. Sombra', 'txtShadowDist', [-25, 25, 1], 0, 'px'),
    slider('Fondo Caja Op.', 'txtBgOp', [0, 1, 0.05], 0, 'share'),
  ],
}
