/*
 * Lists the settings of the paragraph generator: text, font and layout, then rows for the ring
 * layouts, then movement, columns and randomness.
 */
import type { KindControls } from '../kind-controls'
import { check, fontList, list, nonZero, slider, text, when } from '../layer-rows'

/**
 * Shared by the three ring rows, so that they come and go together; another ring layout needs
 * adding only here.
 */
const isConcentric = when('textMode', 'concentric_arch', 'concentric_circle')

/**
 * In 'roll' and 'scroll' the ring rows are hidden, while cols is offered in all four modes.
 */
export const paragraph: KindControls = {
  title: '📜 Párrafo / Roll Editorial',
  rows: [
    text('', 'paragraph', { lines: 3, title: 'Texto' }),
    fontList,
    list('Disposición / Modo', 'textMode', [
      ['roll', 'Roll Vertical Fluido'],
      ['scroll', 'Oleaje Horizontal'],
      ['concentric_arch', '🏛 Arcos Concéntricos'],
      ['concentric_circle', '⭕ Círculos Concéntricos'],
    ]),
    nonZero('Anillos de Texto', 'ringCount', [4, 24, 1], 14, 'none', { when: isConcentric }),
    slider('Hueco Central', 'innerHole', [0.1, 0.55, 0.02], 0.26, 'share', { when: isConcentric }),
    check('Arco Abierto Abajo (Sin Base Horizontal)', 'openArchBase', false, { when: isConcentric }),
    slider('Rotación Movimiento', 'rollAngle', [-90, 90, 5], 0, 'degrees'),
    nonZero('Columnas', 'cols', [1, 6, 1], 2),
    slider('Random Opacidad', 'wordOpacityRand', [0, 1, 0.05], 0.35, 'share'),
    slider('Random Escala', 'wordScaleRand', [0, 1, 0.05], 0.25, 'share'),
  ],
}
