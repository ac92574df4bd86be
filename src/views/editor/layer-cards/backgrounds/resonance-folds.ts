/*
 * Describes one kind of background's settings as data: each row binds a control to a field of the
 * layer by range, usual value and unit.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * A stored fold count of 0 reads as 16.
 */
export const resonanceFolds: KindControls = {
  title: '〰 Resonance Líquido',
  rows: [
    nonZero('Cantidad Capas', 'folds', [4, 40, 1], 16),
    slider('Separación Capas', 'foldSpacing', [0.3, 1.8, 0.05], 1, 'factor'),
    slider('Grosor Pliegues', 'foldThickness', [0.3, 2.5, 0.1], 1.2, 'factor'),
    slider('Intensidad / Amplitud', 'waveAmp', [10, 160, 5], 55, 'px'),
    slider('Distorsión / Warp', 'warpDistort', [0.2, 3, 0.1], 1.2, 'factor'),
    slider('Random Opacidad', 'randOpacity', [0, 1, 0.05], 0.2, 'share'),
  ],
}
