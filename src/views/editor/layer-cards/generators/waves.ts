/*
 * Lists the settings of the waves generator as rows: number, form, randomness and life of the
 * lines.
 */
import type { KindControls } from '../kind-controls'
import { nonZero, slider } from '../layer-rows'

/**
 * Waves times vertices is the work per picture: 24 × 120 = 2880 points as usual, 50 × 360 = 18000
 * at the top. lineOpacity ends at 0.1, so the slider can't hide the lines.
 */
export const waves: KindControls = {
  title: '〰 Ondas Paramétricas',
  rows: [
    nonZero('Cantidad Ondas', 'waveCount', [4, 50, 1], 24),
    slider('Separación Ondas', 'spacing', [0.3, 2, 0.05], 1, 'factor'),
    nonZero('Grosor Líneas', 'lineWidth', [1, 160, 2], 12, 'px'),
    slider('Warp / Frecuencia', 'waveWarp', [0.2, 3.5, 0.1], 1, 'factor'),
    slider('Intensidad / Amplitud', 'waveAmp', [10, 180, 5], 75, 'px'),
    slider('Opacidad Líneas', 'lineOpacity', [0.1, 1, 0.05], 1, 'share'),
    slider('Random Grosor', 'randWidth', [0, 1, 0.05], 0.3, 'share'),
    slider('Random Opacidad', 'randOpacity', [0, 1, 0.05], 0.2, 'share'),
    nonZero('Vértices Línea', 'vectors', [12, 360, 6], 120),
    nonZero('Tiempo de Vida', 'lifeTime', [1, 12, 0.5], 6, 'seconds'),
    slider('Rampa Opacidad', 'lifeRamp', [0.05, 0.5, 0.05], 0.35, 'share'),
  ],
}
