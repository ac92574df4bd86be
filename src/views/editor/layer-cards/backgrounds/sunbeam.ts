/*
 * Lists the settings of the sunbeam background as rows that stay in place for every ray mode.
 */
import type { KindControls } from '../kind-controls'
import { list, nonZero, slider } from '../layer-rows'

/**
 * warpAmt runs from -1.5 to 1.5, so 0 is a real choice: it has to stay a slider, as nonZero would
 * read 0 as 0.45.
 */
export const sunbeam: KindControls = {
  title: '☀️ Sol & Rayos Curvos (Todos los Parámetros)',
  rows: [
    list('Estilo Rayos', 'rayMode', [
      ['straight', 'Rectos Clásicos'],
      ['curved', 'Curvos Espiral'],
      ['warp', 'Warp Ondulante'],
      ['prism_horizon', '🚀 Hiperespacio Prismático'],
    ]),
    nonZero('Cantidad Rayos', 'rayCount', [4, 64, 2], 28),
    slider('Grosor / Apertura', 'raySpread', [0.15, 1.4, 0.05], 0.65, 'share'),
    slider('Largo Rayos', 'rayLength', [0.2, 2.2, 0.05], 1.1, 'share'),
    slider('Tamaño Núcleo Sol', 'coreSize', [0.05, 0.85, 0.02], 0.28, 'share'),
    slider('Curvatura / Warp', 'warpAmt', [-1.5, 1.5, 0.05], 0.45, 'share'),
  ],
}
