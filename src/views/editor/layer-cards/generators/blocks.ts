/*
 * Lists the settings of the blocks generator: the grid, the look of a block and how long it lives.
 * The scanline noise is offered only while blockStyle is 'barcode_scan'.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider, when } from '../layer-rows'

/**
 * The usual 12 columns and 7 rows make 84 blocks, the top values 28 × 20 = 560. A lifeTime of 0
 * reads as 5 seconds.
 */
export const blocks: KindControls = {
  title: '🧱 Bloques Líquidos & Matriz Barcode',
  rows: [
    list('Estilo Grilla', 'blockStyle', [
      ['liquid', 'Bloques Curvos Relieve'],
      ['barcode_scan', '📟 Matriz Barcode Scanlines'],
    ]),
    slider('Ruido / Scanline', 'scanNoise', [0, 1, 0.05], 0.45, 'share', { when: when('blockStyle', 'barcode_scan') }),
    nonZero('Columnas Grilla', 'cols', [3, 28, 1], 12),
    nonZero('Filas Grilla', 'rows', [2, 20, 1], 7),
    slider('Separación', 'gap', [0, 20, 1], 6, 'px'),
    slider('Curvatura Partícula', 'particleRound', [0, 1, 0.05], 0.75, 'share'),
    slider('Onda de Grilla', 'gridWave', [0, 1, 0.05], 0.45, 'share'),
    slider('Escala Relieve/Brillo', 'bevelScale', [0, 1.5, 0.05], 0.9, 'share'),
    nonZero('Tiempo de Vida', 'lifeTime', [1, 12, 0.5], 5, 'seconds'),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.35, 'share'),
  ],
}
